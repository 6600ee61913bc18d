namespace Quorvane.Tests.Skills.Catalogue;

public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Gear = new()
    {
        [SkillName.EQ_Shuriken] = static fight => fight.WatchHit(critical: 1),
    };
}
