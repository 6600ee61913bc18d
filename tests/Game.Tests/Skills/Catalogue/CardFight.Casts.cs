namespace Quorvane.Tests.Skills.Catalogue;

// Skills that cast by themselves.
internal sealed partial class CardFight
{
    private const float MaxFightSeconds = 120;

    /// <summary>Measures a cast and returns its numbers in the order of the card's text.</summary>
    /// <param name="counted">The objects to count; by default the most numerous ones.</param>
    public float[] WatchCasts(string? counted = null)
    {
        var card = LearnCard();
        // Its debuffs on enemies may shorten its cooldown.
        foreach (var status in Hero.OwnSkills.Values.Where(static skill => skill.SkillData.SkillCategory == SkillCategory.None).ToList())
            Hero.RemoveSkill(status.SkillData.GetSkillKey());
        var cast = ObserveCast(card);
        var count = counted is null ? cast.Count : cast.Objects.Counts[counted];
        if (!Row.HasTag(SkillTag.DOT))
        {
            // An enemy who stands still must not take more hits than the card says.
            count = Math.Max(count, cast.HitsOnOne.Count);
            return count == 1 ? [100 * cast.Share, cast.Cooldown] : [count, 100 * cast.Share, cast.Cooldown];
        }
        // Areas hit on contact, so the last hit comes near their end.
        var (perSecond, lasts) = (DamagePerSecond(cast.HitsOnOne), (float)(cast.Blows[^1].Time - cast.Blows[0].Time) + Interval(cast.HitsOnOne) / 2);
        return count == 1 ? [perSecond, lasts, cast.Cooldown] : [count, perSecond, lasts, cast.Cooldown];
    }

    /// <summary>The same, preceded by the share that repeated hits still deal.</summary>
    public float[] WatchRepeats()
    {
        var casts = WatchCasts();
        // A few strikes may all hit different enemies.
        Run(30);
        return [100 * BlowsOf().Min(static blow => blow.Share) / BlowsOf().Max(static blow => blow.Share), .. casts];
    }
}
