namespace Quorvane.Tests.Skills.Catalogue;

// What skills do that cast by themselves.
internal sealed partial class CardFight
{
    private const float LongestCooldown = 40;

    /// <summary>Watches two casts, and answers in the order in which cards tell of them.</summary>
    /// <param name="counted">Which of the skill's objects are counted; none for those of which there are most.</param>
    public float[] WatchCasts(string? counted = null)
    {
        var card = LearnCard();
        // What it leaves on enemies may let it cool down sooner.
        foreach (var status in Hero.OwnSkills.Values.Where(static skill => skill.SkillData.SkillCategory == SkillCategory.None).ToList())
            Hero.RemoveSkill(status.SkillData.Name);
        var (casts, seen, counts, cooldown) = (new List<double>(), new HashSet<SceneObject>(), new Dictionary<string, int>(), card.RemainCooltime);
        for (var waited = 0f; waited < LongestCooldown && casts.Count < 2; waited += Frame)
        {
            Run(Frame);
            if (card.RemainCooltime > cooldown)
                casts.Add(World.Time);
            cooldown = card.RemainCooltime;
            if (casts.Count == 1)
                CountObjects(seen, counts);
        }
        var (count, pause) = (counted is null ? counts.Values.Max() : counts[counted], (float)(casts[1] - casts[0]));
        var hits = Blows.Where(blow => blow.Skill == Row.SkillKey && blow.Time < casts[1] - 2 * Frame).ToList();
        if (!Row.HasTag(SkillTag.DOT))
            return count == 1 ? [100 * hits[0].Share, pause] : [count, pause, 100 * hits[0].Share];
        var ticks = hits.GroupBy(static blow => blow.Target).MaxBy(static ticks => ticks.Count())!.Select(static blow => (float)blow.Time).ToList();
        var interval = ticks.Zip(ticks.Skip(1), static (first, next) => next - first).Order().ElementAt(ticks.Count / 2 - 1);
        var (perSecond, lasts) = (100 * hits[0].Share / interval, (float)(hits[^1].Time - hits[0].Time) + interval);
        return count == 1 ? [perSecond, lasts, pause] : [count, pause, lasts, perSecond];
    }

    private void CountObjects(HashSet<SceneObject> seen, Dictionary<string, int> counts)
    {
        foreach (var found in World.Objects.Where(found => found.IsActiveInScene && found.Get<Skill>()?.SkillData?.SkillKey == Row.SkillKey))
        {
            if (seen.Add(found))
                counts[found.Name] = counts.GetValueOrDefault(found.Name) + 1;
        }
        seen.RemoveWhere(static gone => !gone.IsActiveInScene);
    }
}
