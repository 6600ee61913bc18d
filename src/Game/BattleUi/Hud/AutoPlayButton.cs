namespace Quorvane.BattleUi;

/// <summary>Lets somebody else choose. It lies in the same place over the field and over a choice.</summary>
internal static class AutoPlayButton
{
    /// <summary>The first chapter has to be won before, as for the higher speed.</summary>
    public static UIButton Of(string name, BattleManager battle) =>
        Button(name, () => battle.SetAutoPlayMode(!battle.IsAutoPlayMode), Paragraph("txtAutoBattle", static () => Lang.K.main_autobattle).Sized(26).Outlined().Mid())
            .Padded(6, 6, 6, 16).PrimaryWhile(() => battle.IsAutoPlayMode).As(KeyRole.Switch).At(960, 132, 96, 96)
            .ShownWhile(() => !battle.IsFirstChapter && battle.BattleContents is not (BattleContents.CoOp or BattleContents.PVP));
}
