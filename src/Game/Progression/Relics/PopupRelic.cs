namespace Quorvane.Progression;

/// <summary>One relic: what it gives now and after the next step, its skill, and how it grows. Arrows lead to the others.</summary>
public sealed class PopupRelic(RelicManager relics, ItemManager items, SkillManager skills, SaveManager saves) : Popup
{
    private const float ContentWidth = 840;

    private RelicItem _relic = null!;

    public void SetData(RelicItem relic) => _relic = relics.GetRelic(relic.SubType) ?? relic;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_relic_title,
        Label("txtRelicName", () => _relic, static relic => relic.GetName()).Styled(TextStyles.Name).Colored(Palette.Heading),
        Portrait(),
        Paragraph("txtDescription", () => _relic.GetDescription()).Mid().Colored(Palette.Muted).Wide(780),
        Column().Spaced(8).Across(Align.Stretch).Each(() => Array.ConvertAll(_relic.OwnedStats, stat => (stat, Level, Tier, IsOwned)), StatRow)
            .Wide(ContentWidth),
        SkillSection(),
        Paragraph("txtGetDescription", GetUnlockText).Mid().Wide(780).ShownWhile(() => !IsOwned),
        Button("btnGo", CompleteChallenge, static () => Lang.K.main_get).Primary().Guarded().Wide(440)
            .ShownWhile(() => Challenge is RelicChallengeType.Acquire),
        Button("btnAwaken", CompleteChallenge, static () => Lang.K.main_popup_relic_btn_star).Primary().Guarded().Wide(440).ShownWhile(() => CanPromote),
        UpgradeSection(),
        CloseButton(Close));

    private bool IsOwned => RelicManager.IsOwned(_relic);

    private int Tier => _relic.SaveData?.Tier ?? 0;

    private int Level => Math.Max(1, _relic.SaveData?.Level ?? 1);

    private int Index => relics.GetRelicList().ToList().IndexOf(_relic);

    private bool IsMaxed => RelicManager.IsMaxTier(_relic) && RelicManager.IsLevelCapReached(_relic);

    private RelicChallengeType Challenge => relics.GetAvailableChallenge(_relic);

    private bool CanPromote => Challenge is RelicChallengeType.Promotion;

    private SkillData? Skill => skills.GetSkillRef(_relic.UniqueSkill);

    private Flow Portrait() => Paged(
        Group(
            Icon("rays", 320).Centered().Rotating().Faded(0.3f),
            Icon(() => _relic.GetImage()?.Name, 200).Centered(0, -10).Bound(() => IsOwned, static (picture, isOwned) => picture.Opacity = isOwned ? 1 : 0.4f),
            Label("txtTier", () => Tier, static tier => $"★{tier}")
                .Styled(TextStyles.Name).Colored(Palette.Value).Pinned(0.5f, 1, 0, 8).ShownWhile(() => IsOwned))
            .High(280).Clipped(),
        step => _relic = relics.GetRelicList()[Index + step], step => relics.GetRelicList().ElementAtOrDefault(Index + step) is not null,
        step => (step < 0 ? relics.GetRelicList().Take(Index) : relics.GetRelicList().Skip(Index + 1)).Any(relics.HasBadge))
        .Padded(16, 8).OnWell().Wide(ContentWidth);

    private Flow StatRow(Func<(RelicStat Stat, int Level, int Tier, bool IsOwned)> row) => GrowthRow("relicStat",
        () => row().Stat.StatType.GetStatName(),
        () => row().IsOwned ? Value(row().Stat, row().Level, row().Tier) : "-",
        () => NextValue(row().Stat));

    /// <summary>Value after the next upgrade.</summary>
    private string NextValue(RelicStat stat) => IsMaxed ? ""
        : CanPromote ? Value(stat, Level, Tier + 1)
        : Value(stat, IsOwned ? Level + 1 : Level, Tier);

    private static string Value(RelicStat stat, int level, int tier) => StatCategory.FormatValue(stat.StatType, RelicBalance.GetStatValue(stat, level, tier));

    /// <summary>Not everything grows with each step.</summary>
    private static Flow GrowthRow(string name, Func<string> title, Func<string> current, Func<string> next)
    {
        bool Grows() => next() is { Length: > 0 } nextValue && nextValue != current();
        return Row(
            Label(title).Sized(28).Colored(Palette.Muted).Left().Sharing(),
            Label(name, current).Colored(Palette.Value),
            Icon("ui_arrow", 30).ShownWhile(Grows),
            Label("txtNext", next).Colored(Palette.Good).ShownWhile(Grows)).Spaced(12).Padded(24, 8).OnWell();
    }

    private Flow SkillSection() => Column(
        Paragraph("txtSkillDesc", () => Skill?.GetSkillDescription(SkillLevel) ?? "").Left(),
        GrowthRow("skillGrowth", () => Skill is null ? "" : RelicSkillDisplay.GetGrowthName(Skill), () => Growth(0), () => CanPromote ? Growth(1) : "")
            .ShownWhile(() => IsSkillUnlocked),
        GrowthRow("skillCooldown", static () => Lang.K.main_popup_relic_skill_cooltime, () => Cooldown(0), () => CanPromote ? Cooldown(1) : "")
            .ShownWhile(() => IsSkillUnlocked),
        Label("txtSkillLocked", static () => Lang.K.main_popup_relic_unlock_skill_btn_3star).Colored(Palette.Muted)
            .ShownWhile(() => Tier < RelicBalance.SkillUnlockMinTier && !IsSkillUnlocked),
        Button("btnSkillGet", UnlockSkill, Label(static () => Lang.K.main_popup_relic_btn_awake).Styled(TextStyles.Button),
            Stones("txtSkillPrice", CurrencyType.RareRelicStone, static () => RelicBalance.SkillUnlockRareCost)).High(92)
            .ShownWhile(() => IsOwned && !IsSkillUnlocked && Tier >= RelicBalance.SkillUnlockMinTier),
        Button("btnEquip", Equip, () => IsEquipped ? Lang.K.main_equipped : Lang.K.main_equip)
            .High(92).EnabledWhile(() => !IsEquipped).ShownWhile(() => IsSkillUnlocked))
        .Spaced(10).Across(Align.Stretch).Padded(24, 16).OnCard().Wide(ContentWidth).ShownWhile(() => Skill is not null);

    private bool IsSkillUnlocked => RelicManager.IsSkillUnlocked(_relic);

    private bool IsEquipped => relics.GetEquipped() == _relic;

    /// <summary>Also before it is awakened.</summary>
    private int SkillLevel => RelicBalance.GetSkillLevel(Tier);

    private string Growth(int levelsAhead) => Skill is null ? "" : RelicSkillDisplay.GetGrowthValue(Skill, SkillLevel + levelsAhead);

    private string Cooldown(int tiersAhead) => $"{ShownValue.Seconds(RelicBalance.GetSkillCooltime(Skill?.Cooltime ?? 0, Tier + tiersAhead))}";

    private Flow UpgradeSection() => Column(
        Gauge("upgradeExpGauge", () => _relic.SaveData?.Exp ?? 0, () => RelicManager.GetRequiredExp(_relic)).High(44),
        Row(
            UpgradeButton("btnUpgradeAll", UpgradeAll, static () => Lang.K.main_popup_equip_info_btn_upgrade_all,
                () => relics.CanLevelUpOnce(_relic) ? relics.GetUsableStoneCount(_relic) : RelicManager.GetNeedNext(_relic))
                .Bound(() => relics.CanLevelUpOnce(_relic), static (button, canGrow) => button.Kind = canGrow ? ButtonKind.Secondary : ButtonKind.NotYet),
            UpgradeButton("btnUpgrade", Upgrade, static () => Lang.K.main_popup_equip_info_btn_upgrade, () => RelicManager.GetNeedNext(_relic))
                .PrimaryWhile(() => relics.CanLevelUpOnce(_relic), ButtonKind.NotYet)).Spaced(20))
        .Spaced(14).Across(Align.Stretch).Wide(ContentWidth).ShownWhile(() => IsOwned && !CanPromote);

    private UIButton UpgradeButton(string name, Action press, Func<string> text, Func<int> stones) => Button(name, press, Column(
        Label(text).Styled(TextStyles.Button),
        Row(Stones("txtStones", CurrencyType.RelicStone, stones),
            Stones("txtRareStones", CurrencyType.RareRelicStone, () => RelicManager.GetRareCost(_relic, stones()))).Spaced(12)).Spaced(2)).High(130).Sharing();

    /// <summary>The bar above counts experience, so this shows stones owned and needed.</summary>
    private static Flow Stones(string name, CurrencyType stone, Func<int> required) =>
        Cost(name, () => stone, () => required()).DarkWhile(() => !new Purse(stone).CanPay(required())).ShownWhile(() => required() > 0);

    private string GetUnlockText() => Challenge is RelicChallengeType.Acquire ? Lang.K.main_popup_relic_unlock_ready : _relic.UnlockType switch
    {
        RelicUnlockType.StageClear => Lang.K.main_popup_relic_unlock_StageClear(_relic.UnlockParam),
        RelicUnlockType.GetGlacialAmulet => Lang.K.main_popup_relic_unlock_GetGlacialAmulet,
        RelicUnlockType.GetRecoveryArmor => Lang.K.main_popup_relic_unlock_GetRecoveryArmor,
        RelicUnlockType.PlayPvp => Lang.K.main_popup_relic_unlock_PlayPvp(_relic.UnlockParam),
        RelicUnlockType.Buy_EventShop => Lang.K.main_popup_relic_unlock_Buy_EventShop,
        RelicUnlockType.Buy_RelicPass => Lang.K.main_popup_relic_unlock_Buy_RelicPass,
        _ => "",
    };

    private void CompleteChallenge()
    {
        if (!relics.CompleteChallenge(_relic))
            return;
        // Equips the first relic, and a promoted one again as it is stronger.
        if (relics.GetEquipped() is null || IsEquipped)
            Equip();
        saves.LateSaveData();
    }

    private void Equip()
    {
        if (relics.Equip(_relic))
            saves.LateSaveData();
    }

    private void Upgrade() => SpendStones(RelicManager.GetNeedNext(_relic));

    private void UpgradeAll() => SpendStones(relics.GetUsableStoneCount(_relic));

    /// <summary>Spends the stones if that gains a level, else shows what is missing.</summary>
    private void SpendStones(int stones)
    {
        if (IsMaxed)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_relic_toast_max);
        else if (relics.CanLevelUpOnce(_relic))
            relics.LevelUp(_relic, stones);
        else if (items.CheckAmount(CurrencyType.RelicStone, RelicManager.GetNeedNext(_relic), showNotice: true))
            items.CheckAmount(CurrencyType.RareRelicStone, RelicManager.GetRareCost(_relic, RelicManager.GetNeedNext(_relic)), showNotice: true);
    }

    private void UnlockSkill()
    {
        if (!relics.UnlockSkill(_relic))
            items.CheckAmount(CurrencyType.RareRelicStone, RelicBalance.SkillUnlockRareCost, showNotice: true);
        else if (IsEquipped)
            Equip();
    }
}
