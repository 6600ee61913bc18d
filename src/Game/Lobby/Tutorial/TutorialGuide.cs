namespace Quorvane.Lobby;

/// <summary>Points out the next control of the running lesson, or what a beginner can do while it has to wait.</summary>
public sealed class TutorialGuide(
    TutorialManager tutorial, StageManager stages, UpgradeManager upgrades, ItemManager items, IContentLockManager locks, MineManager mine,
    EquipmentManager equipment, SpiritStoneManager stones, CharacterManager heroes, RuneExcavationManager excavation)
{
    /// <summary>Counted from 0.</summary>
    private const int LastGuidedChapter = 4;

    /// <summary>From here on, lessons only show places and can wait until the hero is stronger.</summary>
    private const TutorialLesson FirstOptionalLesson = TutorialLesson.OpenCatacomb;

    private static readonly (string? Control, string Text) NoHint = (null, "");

    private static readonly string[] PathToChapterReward = ["btnChapterReward", "btnMain"];

    /// <summary>The button belongs to the selected chest.</summary>
    private static readonly string[] PathToFirstReward = ["btnGetReward", "stop0", "btnPrev"];

    private static readonly string[] PathToFirstBox = ["btnAdvancedFree", "tabShop", "btnShop"];

    /// <summary>Stats at their limit have no button.</summary>
    private static readonly string[] PathToStats = ["btnUpgradeAttack", "btnUpgradeHp", "btnUpgradeDefence", "btnUpgradePenetration", "tabUpgrade"];

    /// <summary>Panels seen on this visit. What was left undone there isn't suggested again.</summary>
    private readonly HashSet<PanelType> _seenPanels = [];

    private bool _hasSpoken;

    /// <summary>Whether this visit began with a new lesson; null before its first lesson.</summary>
    private bool? _isLessonNew;

    /// <summary>The player enters the lobby.</summary>
    public void BeginVisit()
    {
        _isLessonNew = null;
        _seenPanels.Clear();
    }

    /// <summary>The next control to press, and its text if any.</summary>
    public (string? Control, string Text) GetNextHint()
    {
        if (IsPanelOnTop)
            tutorial.IsTeaching = false;
        _seenPanels.Add(UIManager.Instance.GetTopPanel());
        // Raising the old sword doesn't teach him to wear the new one.
        var isEquippingDue = tutorial.Lesson is TutorialLesson.EquipmentLevelUp && equipment.IsBadgeAutoEquip.CurrentValue
            && equipment.GetAutoEquipCandidate(EquipmentSlotType.Weapon) is not null;
        if (!isEquippingDue && tutorial.ClearTutorial())
            return NoHint;
        if (UIManager.Instance.GetTopPopup() is { } popup && GetPopupHint(popup) is { Control: not null } popupHint)
            return (popup.Name + "/" + popupHint.Control, popupHint.Text);
        var hint = tutorial.Lesson switch
        {
            TutorialLesson.GetChapterReward => GetLessonHint(ViewLocale.MainPopupChapterReward, stages.OnIsBadgeChapterReward.CurrentValue,
                Lang.K.main_tutorial_get_chapter_reward, PathToChapterReward),
            TutorialLesson.UpgradeStatus => GetLessonHint(ViewLocale.Upgrade, CanUpgradeStat, StatText(), "btnUpgradeAttack", "tabUpgrade", "btnUpgrade"),
            TutorialLesson.UpgradeMastery => GetLessonHint(ViewLocale.Upgrade, items.Get(MasteryManager.LevelUpCurrency) > 0,
                Lang.K.main_tutorial_upgrade_mastery, "btnLevelUp", "tabUpgradeCharacteristic", "btnUpgrade"),
            TutorialLesson.SummonEquip => GetLessonHint(ViewLocale.Shop, true, Lang.K.main_tutorial_open_box, PathToFirstBox),
            TutorialLesson.EquipmentLevelUp => GetEquipmentHint(),
            TutorialLesson.EquippedEquipStone => GetStoneHint(),
            TutorialLesson.OpenCatacomb => GetLessonHint(ViewLocale.DungeonCatacomb, items.Get(CurrencyType.CatacombTicket) > 0,
                "", "btnDungeonCatacomb", "tabDungeon", "btnDungeon"),
            TutorialLesson.GetFastBattle => GetLessonHint(ViewLocale.MainPopupFastClear, stages.GetDueIdleTime() > 0, "", "btnMainPopupFastClear", "btnMain"),
            TutorialLesson.ChangeNickname => GetNicknameHint(),
            TutorialLesson.OpenMineTile => GetLessonHint(ViewLocale.DungeonMine, items.Get(CurrencyType.MinePickaxe) > 0,
                "", FindMineCell(), "btnDungeonMine", "tabMine", "btnDungeon"),
            TutorialLesson.CreateStatue => GetLessonHint(ViewLocale.UpgradeStatue, items.Get(CurrencyType.StatueStone) > 0,
                Lang.K.main_tutorial_create_statue, "btnCreate", "tabUpgradeStatue", "btnUpgrade"),
            _ => NoHint,
        };
        return LeadsAway(hint.Control) ? GetStayHint() ?? hint : hint;
    }

    /// <summary>The control to press in a popup for the running lesson, or the one that just ended.</summary>
    private (string? Control, string Text) GetPopupHint(Popup popup) => (tutorial.Lesson, popup) switch
    {
        (TutorialLesson.GetChapterReward, PopupChapterReward) => GetPathHint(PathToFirstReward, Lang.K.main_tutorial_get_chapter_reward),
        (TutorialLesson.UpgradeStatus, PopupChapterReward) when !stages.OnIsBadgeChapterReward.CurrentValue => ("btnClose", Lang.K.main_tutorial_go_main),
        (TutorialLesson.EquipmentLevelUp, PopupEquipmentInfo) when equipment.IsBadgeAutoEquip.CurrentValue =>
            GetPathHint(["btnEquip", "btnClose"], Lang.K.main_tutorial_equip_equipment),
        (TutorialLesson.EquipmentLevelUp, PopupEquipmentInfo { IsWorn: true }) => ("btnUpgrade", Lang.K.main_tutorial_upgrade_equipment),
        (TutorialLesson.EquippedEquipStone, PopupEquipmentInfo { CanOnlyClose: true }) => ("btnClose", ""),
        (TutorialLesson.OpenCatacomb, PopupDungeonInfo { Contents: BattleContents.Catacomb }) when items.Get(CurrencyType.CatacombTicket) > 0 =>
            ("btnEnter", ""),
        (TutorialLesson.GetFastBattle, PopupIdleRewards { HasRewards: true }) => ("btnGet", ""),
        (TutorialLesson.OpenMineTile, PopupClearDungeonInfo) when mine.GetMineLevel() == 0 => ("btnEnter", ""),
        (TutorialLesson.OpenMineTile, MineGiftPopup { IsOpened: false }) => ("btnGift", ""),
        ( < TutorialLesson.Done, PopupAutoStone) when stages.GetHighestStageChapter() <= LastGuidedChapter =>
            (stones.AutoStoneSetting.sellLowPower ? "btnStart" : "toggleLowPower", ""),
        _ => NoHint,
    };

    private bool CanMakeStone => !locks.IsLocked(ViewLocale.CharacterWorkshop) && !stones.AutoStoneSetting.isAutoCreate
        && items.Get(CurrencyType.EquipStone) >= SpiritStoneManager.Price;

    private bool CanUpgradeStat => !upgrades.IsMaxTier() && items.Get(UpgradeManager.RequireCurrencyType) >= upgrades.GetUpgradeCost();

    private bool HasChapterReward => stages.OnIsBadgeChapterReward.CurrentValue && !locks.IsLocked(ViewLocale.MainPopupChapterReward);

    /// <summary>The bag holds something better.</summary>
    private bool CanEquipBetter => equipment.IsBadgeAutoEquip.CurrentValue && !_seenPanels.Contains(PanelType.Panel_Character);

    private bool CanUpgradeEquipment => equipment.IsBadgeAutoEquip.CurrentValue || equipment.Equipped.Any(CanUpgrade);

    private bool CanUpgrade(EquipmentItem? worn) => worn is not null && (equipment.CanPayUpgrade(worn) || equipment.CanMerge(worn));

    private static Panel? CurrentPanel => UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel());

    private static bool IsPanelOnTop => UIManager.Instance.IsPanelOnTop;

    /// <summary>Leads to a lesson. The path starts with the goal; its first visible control is the next to press.</summary>
    private (string? Control, string Text) GetLessonHint(ViewLocale content, bool isPossible, string text, params ReadOnlySpan<string> path)
    {
        if (!IsPanelOnTop)
            return NoHint;
        if (locks.IsLocked(content) || !isPossible)
            return GetWaitingHint();
        Teach();
        return GetPathHint(path, text);
    }

    /// <summary>False when the player has seen the lesson before.</summary>
    private bool Teach()
    {
        var isNew = tutorial.MarkSeen();
        tutorial.IsTeaching = (_isLessonNew ??= isNew) && stages.GetHighestStageChapter() <= LastGuidedChapter;
        return isNew;
    }

    private static bool LeadsAway(string? control) => control is not null && IsPanelOnTop && PopupTutorial.FindControl(control)?.IsIn(CurrentPanel) == false;

    /// <summary>Keeps the player where the hero can get stronger: no hint there, or one to the right tab. Null when there is nothing to upgrade.</summary>
    private (string? Control, string Text)? GetStayHint() => CurrentPanel switch
    {
        PanelUpgrade { UpgradeablePage: var page and not ViewLocale.None } upgradePanel => page == upgradePanel.Locale ? NoHint : ("tab" + page, ""),
        { Locale: ViewLocale.Character } when CanUpgradeEquipment => NoHint,
        { Locale: ViewLocale.CharacterRune } when excavation.HasActiveBoard => NoHint,
        _ => tutorial.Lesson >= FirstOptionalLesson ? GetUpgradeHint() : null,
    };

    private (string? Control, string Text)? GetUpgradeHint() =>
        HasChapterReward ? GetPathHint(PathToChapterReward, "")
        : CanUpgradeStat && !_seenPanels.Contains(PanelType.Panel_Upgrade) ? ("btnUpgrade", "")
        : CanEquipBetter ? ("btnCharacter", "")
        : null;

    private static (string? Control, string Text) GetPathHint(ReadOnlySpan<string> path, string text)
    {
        foreach (var control in path)
        {
            if (PopupTutorial.FindControl(control) is { } node && !PopupTutorial.IsScrolledAway(node))
                return TabButtonGroup.IsSelected(node) && !ScrollsBackTo(path[0]) ? NoHint : (control, control == path[0] ? text : "");
        }
        return NoHint;
    }

    /// <summary>Whether even the open tab leads to the goal, as in the shop, where it scrolls back to it.</summary>
    private static bool ScrollsBackTo(string goal) => CurrentPanel is PanelShop && PopupTutorial.FindControl(goal) is not null;

    /// <summary>What to do while the lesson can't continue, usually a battle.</summary>
    private (string? Control, string Text) GetWaitingHint()
    {
        if (stages.GetHighestStageChapter() > LastGuidedChapter)
            return NoHint;
        // Equipment comes with the first box.
        if (!locks.IsLocked(ViewLocale.Shop) && locks.IsLocked(ViewLocale.Character))
            return GetPathHint(PathToFirstBox, Lang.K.main_tutorial_open_box);
        var isHome = UIManager.Instance.GetTopPanel() == PanelType.Panel_Main;
        if (isHome && HasChapterReward)
            return ("btnChapterReward", "");
        if (isHome && CanMakeStone)
            return (locks.IsLocked(ViewLocale.MainPopupWorkShopAutoCreatePopup) || stones.PendingStone is not null
                ? "createButton" : "Workshop/btnSetting", "");
        if (isHome && !locks.IsLocked(ViewLocale.Upgrade) && CanUpgradeStat)
            return ("btnUpgrade", upgrades.GetTotalStatLevel() == 0 ? Lang.K.main_tutorial_upgrade_tuskel : "");
        if (UIManager.Instance.GetTopPanel() == PanelType.Panel_Upgrade && CanUpgradeStat)
            return GetPathHint(PathToStats, "");
        if (isHome && CanEquipBetter)
            return ("btnCharacter", "");
        return isHome ? ("btnGameStart", stages.Record is { Wave: 0 } record ? BattleText(record.Chapter) : "") : ("btnMain", "");
    }

    /// <summary>The hero explains the bench once, and gets the shards for the first stones.</summary>
    private (string? Control, string Text) GetStoneHint()
    {
        var isHome = UIManager.Instance.GetTopPanel() == PanelType.Panel_Main;
        var isSpeechDue = !stones.HasMadeStones && !_hasSpoken && IsPanelOnTop && !locks.IsLocked(ViewLocale.CharacterWorkshop);
        // Teaching it on the way would mark it as seen, and the hero would stay silent at the bench.
        if (isSpeechDue && !isHome && items.Get(CurrencyType.EquipStone) >= SpiritStoneManager.Price)
            return ("btnMain", "");
        if (isSpeechDue && isHome)
        {
            _hasSpoken = true;
            if (Teach())
            {
                UIManager.Instance.Pop<PopupDialogue>(popup =>
                    popup.SetDialogue([new DialogueData(heroes.GetCurrentSelectedCharacter()!, static () => Lang.K.main_tutorial_makeequipstone_1)]));
            }
            if (SpiritStoneManager.FirstStoneCount * SpiritStoneManager.Price - items.Get(CurrencyType.EquipStone) is var missing && missing > 0)
                items.Add(CurrencyType.EquipStone, missing, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.TutorialInitReward);
        }
        return GetLessonHint(ViewLocale.CharacterWorkshop, items.Get(CurrencyType.EquipStone) >= SpiritStoneManager.Price,
            StoneText(), "createButton", "btnMain");
    }

    /// <summary>First equips the best items, then upgrades the weapon.</summary>
    private (string? Control, string Text) GetEquipmentHint()
    {
        if (!IsPanelOnTop)
            return NoHint;
        if (equipment.IsBadgeAutoEquip.CurrentValue)
            return GetLessonHint(ViewLocale.Character, true, Lang.K.main_tutorial_equip_equipment, "btnAutoEquip", "tabCharacter", "btnCharacter");
        var weapon = equipment.GetSlotEquipment(EquipmentSlotType.Weapon);
        // A maxed weapon shows that the player knows how.
        if (weapon?.IsMaxLevel is true)
            tutorial.Skip(TutorialLesson.EquipmentLevelUp);
        var canPay = weapon is not null && equipment.CanPayUpgrade(weapon);
        return GetLessonHint(ViewLocale.Character, canPay, Lang.K.main_tutorial_upgrade_equipment, "slotWeapon/btnSelect", "btnCharacter");
    }

    private static string BattleText(int chapter) => chapter switch
    {
        1 => Lang.K.main_tutorial_upgrade_battlestart,
        2 => Lang.K.main_tutorial_equipment_battlestart,
        3 => Lang.K.main_tutorial_spiritstone_battlestart,
        _ => Lang.K.main_tutorial_start_battle,
    };

    private string StatText() =>
        tutorial.CurrentQuest is { } quest ? Lang.K.main_tutorial_upgrade_stat(StatType.Attack.GetStatName(), quest.GetProgress(), quest.Goal) : "";

    private string StoneText() => tutorial.CurrentQuest is { } quest ? Lang.K.main_tutorial_make_equip_stone(quest.GetProgress(), quest.Goal) : "";

    /// <summary>Players who reach the mine without choosing a name don't want one.</summary>
    private (string? Control, string Text) GetNicknameHint()
    {
        if (!locks.IsLocked(ViewLocale.DungeonMine) || UIManager.Instance.IsPopupOpen(PopupType.Popup_Nickname))
            tutorial.Skip(TutorialLesson.ChangeNickname);
        return UIManager.Instance.IsPopupOpen(PopupType.Popup_Settings) ? ("btnChangeNickname", "")
            : IsPanelOnTop ? (nameof(MainUI) + "/btnSetting", "")
            : NoHint;
    }

    /// <summary>A chest or a portal if there is one, else any tile.</summary>
    private string FindMineCell()
    {
        var map = mine.GetMap();
        var index = Enumerable.Range(0, map.Count).FirstOrDefault(index => !map[index].Type.IsChart(), -1);
        return "mineCell" + Math.Max(0, index >= 0 ? index : Enumerable.Range(0, map.Count).FirstOrDefault(index => !map[index].IsOpen));
    }
}
