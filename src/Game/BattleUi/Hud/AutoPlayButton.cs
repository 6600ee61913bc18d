namespace Quorvane.BattleUi;

/// <summary>Toggles auto play. It lies in the same position over the field and over a choice.</summary>
internal static class AutoPlayButton
{
    /// <summary>Hidden in the first chapter, like the speed button.</summary>
    public static UIButton Of(string name, BattleManager battle) =>
        Button(name, () => battle.SetAutoPlayMode(!battle.IsAutoPlayMode),
            Paragraph("txtAutoBattle", static () => Lang.K.main_autobattle).Sized(26).Outlined().Mid())
            .Padded(6, 6, 6, 16).PrimaryWhile(() => battle.IsAutoPlayMode).As(KeyRole.Switch).At(960, 132, 96, 96)
            .ShownWhile(() => !battle.IsFirstChapter && battle.BattleContents is not (BattleContents.CoOp or BattleContents.PVP));
}
