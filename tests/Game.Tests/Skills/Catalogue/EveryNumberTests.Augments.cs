namespace Quorvane.Tests.Skills.Catalogue;

public partial class EveryNumberTests
{
    private static readonly Dictionary<SkillName, Func<CardFight, float[]>> Augments = new()
    {
        [SkillName.Composure] = static fight => fight.WatchBuff(StatType.Attack_Mult, static hero => hero.Answering<IUltimateUsed>()[0].UltimateUsed()),
        [SkillName.Execution] = static fight => fight.WatchHit(static enemy => enemy.Stats.CurrentHp *= 0.2f),
    };
}
