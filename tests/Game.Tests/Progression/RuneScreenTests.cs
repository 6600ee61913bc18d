using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public sealed class RuneScreenTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly RuneManager _runes = Main.Instance.Get<RuneManager>();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Shares_are_shown_in_percent() =>
        Assert.EndsWith("+7.5%", RuneItem.FormatStat(new RuneStat { StatType = StatType.CritChance, StatBase = 0.05f, StatInc = 0.025f }, 2));

    [Fact]
    public void New_runes_come_first_and_Escape_or_another_tab_cancels_a_choice()
    {
        foreach (var rune in _runes.GetRuneList())
            (rune.SaveData!.Level, rune.SaveData.Amount) = (0, 0);
        _stage.Screens.Root.Add(Injector.Create<PanelRune>(900f, 700f));
        _stage.Step(0.1f);
        _runes.GrantRandomRunes(Tier.D, 1);

        _stage.Tree.Press("tabOwned");
        _stage.Step(0.1f);
        var first = (Button)_stage.Tree.Find<Scroll>("grid").FindShown("cell")!;
        Assert.Equal("Lv 1", ((Label)first.FindShown("txtLevel")!).Text);

        foreach (var end in new Action[] { () => _stage.Screens.GoBack(), () => _stage.Tree.Press("tabCraft") })
        {
            first.Press();
            _stage.Tree.Press("btnEquip");
            _stage.Screens.CloseAllPopup();
            _stage.Step(0.5f);
            Assert.True(_stage.Tree.Shows("txtEquipGuide"));
            end();
            _stage.Step(0.1f);
            Assert.False(_stage.Tree.Shows("txtEquipGuide"));
        }
    }

    [Fact]
    public void Upgraded_runes_and_an_equipped_relic_are_saved_soon()
    {
        var log = new List<string>();
        var relics = Main.Instance.Get<RelicManager>();
        foreach (var relic in relics.GetRelicList())
            relics.CompleteChallenge(relic);
        Main.Instance.Get<RuneManager>().CheckBadge();
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        _stage.Tree.Press("tabOwned");
        _stage.Step(0.1f);
        Assert.Equal(ButtonKind.Primary, _stage.Tree.Find<UIButton>("btnLevelUpAll").Kind);
        Assert.True(Saves("btnLevelUpAll"));
        Assert.Equal(ButtonKind.NotYet, _stage.Tree.Find<UIButton>("btnLevelUpAll").Kind);
        Assert.False(Saves("btnLevelUpAll"));
        var spare = _runes.GetRune(RuneKey.Fire_D)!.SaveData!;
        (spare.Level, spare.Amount) = (100, 1);
        Assert.True(Saves("btnDissolveAll"));
        var chosen = relics.GetRelicList().First(relic => RelicManager.IsOwned(relic) && relic != relics.GetEquipped());
        chosen.SaveData!.SkillLevel = 1;
        _stage.Screens.Pop<PopupRelic>(popup => popup.SetData(chosen));
        Assert.True(Saves("PopupRelic/btnEquip"));

        bool Saves(string button)
        {
            _stage.Step(4);
            log.Clear();
            Log.SendTo(log.Add);
            _stage.Tree.Press(button);
            _stage.Step(4);
            Log.SendTo(null);
            return log.Contains("[Save] 1. Req");
        }
    }

    [Fact]
    public void A_chosen_slot_takes_the_next_rune_and_can_be_emptied()
    {
        // Weaker runes with spare copies don't come before them.
        foreach (var best in _runes.GetRuneList(Tier.S))
            best.Amount = 0;
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        _stage.Tree.Press("tabOwned");
        _stage.Step(0.1f);
        var list = _stage.Tree.Find<Scroll>("grid");
        list.Progress = 1;
        _stage.Tree.Press("slotRight");
        _stage.Step(0.5f);
        // The best come first.
        Assert.Equal(0, list.Progress);
        ((Button)list.FindShown("cell")!).Press();
        _stage.Step(0.5f);
        Assert.Equal(Tier.S, _runes.GetEquipped(RuneSlot.Right)?.Tier);

        _stage.Tree.Press("slotRight");
        _stage.Step(0.5f);
        _stage.Tree.Press("PopupRuneInfo/btnUnequip");
        Assert.Null(_runes.GetEquipped(RuneSlot.Right));
    }

    [Fact]
    public void Master_pieces_are_only_needed_for_missing_copies()
    {
        var rune = _runes.GetRune(RuneKey.Fire_D)!;
        (rune.SaveData!.Level, rune.SaveData.Amount) = (41, 1);
        _stage.Screens.Pop<PopupRuneInfo>(popup => popup.SetDataReadOnly(rune));
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.Shows("pieceViewer"));
        _stage.ClosePopup();
        _stage.Screens.Pop<PopupRuneInfo>(popup => popup.SetData(rune));
        _stage.Step(0.5f);
        Assert.EndsWith("/2", _stage.Tree.Read("pieceViewer"));
    }

    [Fact]
    public void A_level_brings_what_was_promised()
    {
        var rune = _runes.GetRune(RuneKey.Fire_D)!;
        (rune.SaveData!.Level, rune.SaveData.Amount) = (1, 1);
        _stage.Screens.Pop<PopupRuneInfo>(popup => popup.SetData(rune));
        _stage.Step(0.5f);
        var promised = _stage.Tree.Read("equipStat").Split("> ")[^1];
        _stage.Tree.Press("PopupRuneInfo/btnUpgrade");
        _stage.Step(0.1f);
        Assert.Contains($" {promised} >", _stage.Tree.Read("equipStat"));
    }

    [Theory]
    [InlineData(41, "btnUpgrade", "Not enough")]
    [InlineData(100, "btnDissolve", "Only spare runes at max level can be dissolved.")]
    public void Missing_copies_are_reported(int level, string button, string notice)
    {
        var rune = _runes.GetRune(RuneKey.Fire_D)!;
        (rune.SaveData!.Level, rune.SaveData.Amount) = (level, 0);
        _stage.Items.Use(CurrencyType.RuneMasterPiece_D, _stage.Items.Get(CurrencyType.RuneMasterPiece_D),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Screens.Pop<PopupRuneInfo>(popup => popup.SetData(rune));
        _stage.Step(0.5f);
        _stage.Tree.Press("PopupRuneInfo/" + button);
        _stage.Step(0.1f);
        Assert.Contains(_stage.Tree.Find<Node>("ToastArea").All().OfType<Label>(), toast => toast.Text == notice);
    }

    [Fact]
    public void Only_pairs_of_chests_multiply()
    {
        new RuneDig().Open(_stage.Screens);
        var board = Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.RuneExcavation!;
        board.SetSequence([.. Enumerable.Repeat(RuneExcavationTileType.AmountX2, 3), .. Enumerable.Repeat(RuneExcavationTileType.Key, 6)]);
        board.OpenedCount = 3;
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        Assert.EndsWith(" x2", _stage.Tree.Read("doubles"));
    }

    [Fact]
    public void Leaving_while_the_last_key_appears_keeps_no_large_key()
    {
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        _stage.Tree.Press("btnOne");
        for (var cell = 0; Main.Instance.Get<RuneExcavationManager>().HasActiveBoard; cell++)
            _stage.Tree.Press("cell" + cell);
        _stage.Step(0.02f);
        _stage.Tree.Press("tabCraft");
        _stage.Step(0.5f);
        _stage.Screens.CloseAllPopup();
        _stage.Tree.Press("tabSummon");
        _stage.Tree.Press("btnOne");
        _stage.Step(0.1f);
        var keys = _stage.Tree.Root.All().OfType<Image>().Where(static image => image is { IsShown: true, Sprite: "atlas_main_icon_equipgoldenkey" }).ToList();
        Assert.Equal([1, 1], keys.Select(static key => key.Scale.X));
    }

    [Fact]
    public void Chances_can_be_read_up_to_the_highest_level()
    {
        _stage.Screens.Pop(PopupType.Popup_RuneChanceInfo);
        _stage.Step(0.5f);
        while (_stage.Tree.Press("btnNext"))
            _stage.Step(0.1f);
        Assert.EndsWith("10", _stage.Tree.Read("txtLevel"));
    }

    [Fact]
    public void The_chosen_number_of_master_pieces_is_made_and_shown()
    {
        var piece = RuneBalance.GetMasterPiece(Tier.D);
        var before = _stage.Items.Get(piece);
        _stage.Items.Add(CurrencyType.RuneEssence, 100_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        foreach (var button in new[] { "tabCraft", "btnBuyD", "PopupBuy/btnPlus", "PopupBuy/btnBuy" })
        {
            _stage.Tree.Press(button);
            _stage.Step(0.5f);
        }
        Assert.Equal(before + 2, _stage.Items.Get(piece));
        Assert.Equal("x2", _stage.Tree.Read("PopupGetReward/txtAmount"));
    }

    [Fact]
    public void Automatic_digging_isnt_ticked_before_it_is_learned()
    {
        Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.RuneExcavation!.ExcavationCount = 0;
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        _stage.Tree.Press("toggleAuto");
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_rune_excavate_autolock(5), _stage.Tree.Read("txtMessage"));
        Assert.False(_stage.Tree.Find<Toggle>("toggleAuto").IsOn);
    }

    [Fact]
    public void An_open_run_continues_automatically_with_its_own_stake()
    {
        var digs = Main.Instance.Get<RuneExcavationManager>();
        Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.RuneExcavation!.ExcavationCount = 300;
        _stage.Items.Add(CurrencyType.RunePickaxe, 15 - _stage.Items.Get(CurrencyType.RunePickaxe),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        digs.StartExcavation(5);
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));
        for (var cell = 0; digs.HasActiveBoard; cell++)
            _stage.Tree.Press("cell" + cell);
        Assert.Equal("x5", _stage.Tree.Read("txtMultiply"));
        _stage.Step(2);
        _stage.Screens.CloseAllPopup();
        digs.StartExcavation(5);
        _stage.Show(Injector.Create<PanelRune>(900f, 700f));

        _stage.Tree.Press("toggleAuto");
        _stage.Step(6);
        Assert.Equal(0, _stage.Items.Get(CurrencyType.RunePickaxe));
        Assert.Equal(315, digs.ExcavationCount);
    }
}
