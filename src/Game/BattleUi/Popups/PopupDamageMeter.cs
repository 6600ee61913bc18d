using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>The hero's damage by skill in this battle, the strongest first.</summary>
internal sealed class PopupDamageMeter(BattleManager battle) : Popup
{
    private const int HighlightedRanks = 2;

    protected override Node Build()
    {
        var hero = battle.Player!;
        var entries = hero.SkillDamageMeter.GetDamageSkills().Where(entry => hero.OwnSkills.ContainsKey(entry.Key)).ToList();
        var rows = Column().Spaced(12).Padded(20, 20).Across(Align.Stretch);
        foreach (var (rank, (key, damage)) in entries.Index())
            rows.Add(SkillRow(hero.OwnSkills[key], hero, damage, (damage / hero.SkillDamageMeter.TotalDamage).ToFloat(), rank));
        return Frame(static () => Lang.K.main_panel_battle_damagerecord,
            Column(
                Scroll("meters", rows).UpTo(1184).ShownWhile(() => entries.Count > 0),
                EmptyState("Icon_Attack", static () => Lang.K.main_battle_damagemeter_empty, () => entries.Count == 0))
                .Padded(8, 8).Across(Align.Stretch).OnWell().Wide(InnerWidth),
            CloseButton(Close));
    }

    private static Flow SkillRow(SkillController skill, Player hero, BigNumber damage, float share, int rank) => Row(
        Label("txt_Rank", () => $"{rank + 1}").Sized(40).Colored(rank < HighlightedRanks ? Palette.Value : Palette.Muted).Wide(52),
        SkillArt.SkillCell(skill.SkillData, hero, 100),
        Column(Label("txt_skillName", skill.SkillData.GetSkillName).Left(),
            Bar(() => share, ColorOf(rank))
                .With(Label("txt_Damage", () => $"{damage.GetUnitString(0)} ({Percent($"{share * 100:0.##}")})").Sized(26).Outlined().Filling()).High(44))
            .Spaced(6).Across(Align.Stretch).Sharing()).Spaced(18).Padded(20, 14).OnCard();

    private static SKColor ColorOf(int rank) => rank < Palette.EnemyHp.Count ? Palette.EnemyHp[rank] : Palette.Muted;
}
