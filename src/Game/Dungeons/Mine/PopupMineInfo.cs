namespace Quorvane.Dungeons;

/// <summary>What each kind of tile may hold at a level, and the pickaxes that it takes.</summary>
public sealed class PopupMineInfo(MineManager mine) : Popup
{
    private const int LevelsAhead = 10;

    private static readonly MineTileType[] Tiles = [MineTileType.Normal, MineTileType.Rock, MineTileType.Obsidian, MineTileType.MagicStone];

    private int _level;

    protected override void OnOpening() => _level = mine.GetMineLevel();

    protected override Node Build() => Frame(static () => Lang.K.main_mine_tilereward_title,
        Paged(Label("txtLevel", () => _level, MineManager.NameOf).Styled(TextStyles.Name),
            step => _level += step, step => _level + step > 0 && _level + step <= mine.GetMineLevel() + LevelsAhead).Wide(InnerWidth),
        Paragraph("txtDescription", static () => Lang.K.main_mine_tilereward_desc).Mid().Colored(Palette.Muted).Wide(780),
        Column([.. Tiles.Select(TileRow)]).Spaced(14).Across(Align.Stretch).Wide(InnerWidth),
        CloseButton(Close));

    private Flow TileRow(MineTileType type) => Row(
        Column(
            Icon($"atlas_mine_tile_{type}_{type.GetHp()}", 120),
            Row(Icon("atlas_main_icon_minepickaxe", 40), Label("txtNeedPickaxe", () => type.GetHp(), static hits => $"x{hits}")).Spaced(4)).Spaced(6),
        Row().Spaced(14).Along(Align.Start).Sharing().Each(() => mine.GetTileRewards(type, _level), static reward => RewardCell(reward, 116)))
        .Spaced(20).Padded(20, 14).OnCard();
}

/// <summary>Auto mining comes with the mine's pass.</summary>
public sealed class PopupBuyMinePass : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_mine_automining,
        Icon("atlas_item_pass_MinePass1", 200),
        Paragraph("txtDescription", static () => Lang.K.main_mine_needpass).Mid().Wide(760),
        Button("btnGoTo", GoToMinePass, static () => Lang.K.main_goto).Primary().Wide(440),
        CloseButton(Close));

    private void GoToMinePass()
    {
        CloseQuietly();
        UIManager.Instance.Pop<PopupPass>(static popup => popup.GoTo(ViewLocale.DungeonMine));
    }
}
