namespace Quorvane.Tests.Skills.Catalogue;

// What skills do that cast by themselves.
internal sealed partial class CardFight
{
    private const float MaxFightSeconds = 120;

    /// <summary>Watches two casts, and answers in the order in which cards tell of them.</summary>
    /// <param name="counted">Which of the skill's objects are counted; none for those of which there are most.</param>
    public float[] WatchCasts(string? counted = null)
    {
        var card = LearnCard();
        // What it leaves on enemies may let it cool down sooner.
        foreach (var status in Hero.OwnSkills.Values.Where(static skill => skill.SkillData.SkillCategory == SkillCategory.None).ToList())
            Hero.RemoveSkill(status.SkillData.Name);
        var cast = Look(card);
        var count = counted is null ? cast.Count : cast.Objects.Counts[counted];
        if (!Row.HasTag(SkillTag.DOT))
        {
            // Whoever stands still gets no more than he has read of.
            count = Math.Max(count, cast.HitsOnOne.Count);
            return count == 1 ? [100 * cast.Share, cast.Pause] : [count, 100 * cast.Share, cast.Pause];
        }
        // Areas strike whoever is in them at once, so the last hit falls near their end.
        var (perSecond, lasts) = (ASecond(cast.HitsOnOne), (float)(cast.Blows[^1].Time - cast.Blows[0].Time) + Interval(cast.HitsOnOne) / 2);
        return count == 1 ? [perSecond, lasts, cast.Pause] : [count, perSecond, lasts, cast.Pause];
    }

    /// <summary>The same after what is left of a hit on whoever has been hit before.</summary>
    public float[] WatchRepeats()
    {
        var casts = WatchCasts();
        // Few strikes may all fall on different ones.
        Run(30);
        return [100 * BlowsOf().Min(static blow => blow.Share) / BlowsOf().Max(static blow => blow.Share), .. casts];
    }
}
