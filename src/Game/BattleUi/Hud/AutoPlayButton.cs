namespace Quorvane.BattleUi;

/// <summary>Lets somebody else choose. It lies in the same place over the field and over a choice.</summary>
internal static class AutoPlayButton
{
    public static UIButton Of(string name, BattleManager battle) =>
        Button(name, () => battle.SetAutoPlayMode(!battle.IsAutoPlayMode), Paragraph("txtAutoBattle", static () => Lang.K.main_autobattle).Sized(26).Outlined().Mid())
            .Padded(6, 6, 6, 16).PrimaryWhile(() => battle.IsAutoPlayMode).At(960, 132, 96, 96).ShownWhile(() => IsOffered(battle));

    /// <summary>The first chapter has to be won before, as for the higher speed.</summary>
    public static bool IsOffered(BattleManager battle) => battle.BattleContents switch
    {
        BattleContents.CoOp or BattleContents.PVP => false,
        BattleContents.MainStage => battle.IsChallengeMode || battle.BattleLevel > 0,
        _ => true,
    };
}
