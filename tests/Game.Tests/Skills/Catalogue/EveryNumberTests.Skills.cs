namespace Quorvane.Tests.Skills.Catalogue;

public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Skills = new()
    {
        // Each enemy meets one of the four winds.
        [SkillName.CounterWind] = static fight => fight.WatchCasts("CounterWind_SkillObject"),
        [SkillName.CounterFlame] = static fight => fight.Surround(6, 1.8f).WatchCasts(),
        [SkillName.DarkOrb] = static fight => fight.Surround(12, 6).Surround(24, 9).Surround(36, 12).WatchCasts(),
        [SkillName.WindBombardment] = static fight => fight.Surround(12, 6).WatchCasts(),
    };
}
