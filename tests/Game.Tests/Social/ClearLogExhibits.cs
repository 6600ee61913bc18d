using Quorvane.Tests.BattleUi;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class WinnersOfLevel : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var battle = new SampleBattle();
        var popup = new PopupClearLog(battle);
        popup.SetData([SampleRun.Of("Marigoldwhiskers", 100_000_002), SampleRun.Of(Knights.NameOf(-41), -41)]);
        battle.TrackedClearLogData = SampleRun.Of("", -41);
        screens.Pop(popup);
    }
}

public sealed class NoWinnersOfLevel : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(new PopupClearLog(new SampleBattle()));
}

public sealed class RunToFollow : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(new PopupUserClearLog(new SampleBattle(), SampleRun.Of("Marigoldwhiskers", 100_000_002)));
}

/// <summary>Cards that the followed run had are marked.</summary>
public sealed class ChoiceWhileFollowing : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        var skills = Main.Instance.Get<SkillManager>().GetAllSkills().Values.Where(static skill => skill.SkillAttribute is not SkillAttribute.Fire);
        watched.Battle.TrackedClearLogData = new ClearLogData(3, [.. skills.Select(static skill => skill.GetSkillKey())], [], new UserSimpleData());
        watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup) { Tiers = [(int)Tier.S] });
    }
}

internal sealed class SampleBattle : BattleManager
{
    public SampleBattle() : base(BattleServices.Gather()) => (BattleContents, BattleLevel) = (BattleContents.MainStage, 4);

    protected override void SpawnMonsters()
    {
    }

    protected override void BattleClear()
    {
    }
}

internal static class SampleRun
{
    public static ClearLogData Of(string name, long numberId) => new(5,
        [
            "Firebolt", "Firebolt_MOD_Damage_0", "Firebolt_MOD_AddProj_0", "FrozenOrb", "FrozenOrb_MOD_Damage_0",
            "Thunderbolt", "Tornado", "Meteor", "BlackHole", "Arrow", "NoSuchSkill",
            .. Main.Instance.Get<SkillManager>().GetAllSkills().Values
                .Where(static skill => skill.SkillCategory is SkillCategory.Augment).Take(3).Select(static skill => skill.GetSkillKey()),
        ],
        new() { [StatType.Attack] = "1.2M", [StatType.Hp] = "9.8M", [StatType.Defence] = "0.25", [StatType.Penetration] = "0.1" },
        new UserSimpleData
        {
            name = name, numberId = numberId, portrait = 4_002_003, power = new BigNumber(4_300_000).ToLongScore(),
            statData = Main.Instance.Get<SaveManager>().GetUserSimpleData()!.statData
        });
}
