namespace Quorvane.Progression;

/// <summary>The mastery trees, one at a time, with the chosen node's effect and price.</summary>
public sealed class PanelUpgradeMastery : Flow
{
    private readonly MasteryManager _mastery;
    private readonly MasteryGraph _graph;
    private readonly MasteryNodeView _selectedView;
    private readonly Scroll _scroll;
    private readonly ItemManager _items;
    private readonly SkillManager _skills;
    private MasteryTree _tree;
    private MasteryData _node;

    public PanelUpgradeMastery(MasteryManager masteries, ItemManager items, SkillManager skills) : base(isRow: false)
    {
        (_mastery, _items, _skills) = (masteries, items, skills);
        _tree = _mastery.Trees[0];
        _node = NextNode();
        _graph = new MasteryGraph(() => _tree, () => _node, node => _node = node).WhenShown(_ => SelectNews());
        _selectedView = new MasteryNodeView(() => _node, () => IsOpen, 132);
        _scroll = Scroll("scrollRect", Column(_graph).Along(Align.End));
        this.Spaced(14).Padded(24, 12).Across(Align.Stretch).With(
            Row([.. _mastery.Trees.Where(static tree => tree.HasTab).Select(TreeTab)]).Spaced(8),
            Column(_scroll.Sharing()).Across(Align.Stretch).Padded(8, 8).OnWell().Sharing(),
            NodeInfo());
    }

    private bool IsBlocked => _tree.IsCoreBlocked(_node);

    private bool IsOpen => _node.CheckAvailable() && !IsBlocked;

    private UIButton TreeTab(MasteryTree tree) => Touchable($"tab{tree.Element}", () => SelectTree(tree),
        new Image().Filling().Ordered(-2).Bound(() => _tree == tree, static (frame, isSelected) => frame.Sprite = isSelected ? "tab_on" : "tab_off"),
        Icon(tree.Element is SkillAttribute.None ? "EquipmentSlotType_Weapon" : tree.Element.GetImage()?.Name, 68).Centered())
        .High(96).Sharing().Badged(() => tree.OnIsBadge.CurrentValue);

    private Flow NodeInfo() => Column(
        Row(_selectedView, Column(
            Label("txtName", () => _node.Title()).Sized(34).Colored(Palette.Heading).Left(),
            Row(
                Label("txtCurrentStat", () => _node.ValueText(_node.GetLevel())).Sized(34).Left(),
                Icon("ui_arrow", 34).ShownWhile(() => !_node.IsMaxLevel()),
                Label("txtNextStat", () => _node.ValueText(_node.GetLevel() + 1)).Sized(34).Colored(Palette.Good).ShownWhile(() => !_node.IsMaxLevel()))
                .Spaced(14).Named("statGroup").ShownWhile(() => _node.Stat.Type is not MasteryStatType.Skill),
            Paragraph("txtSkillDescription", SkillDescription).Sized(26).ShownWhile(() => _node.Stat.Type is MasteryStatType.Skill))
            .Spaced(8).Across(Align.Start).Sharing()).Spaced(24),
        Row(
            Button("btnReset", Reset, static () => Lang.K.main_reset).Neutral().Wide(300).EnabledWhile(() => _node.GetLevel() > 0),
            Button("btnLevelUp", LevelUp, Priced(static () => Lang.K.main_popup_equip_info_btn_upgrade,
                Price("levelUpPrice", static () => MasteryManager.LevelUpCurrency, () => _node.GetPrice(), 32)))
                .PrimaryWhile(CanPay, ButtonKind.NotYet).Sized(420, 132).Badged(CanPay).ShownWhile(() => !_node.IsMaxLevel()),
            Label("btnMaxLevel", static () => Lang.K.main_maxlevel).Sized(34).Colored(Palette.Good).Wide(420).ShownWhile(() => _node.IsMaxLevel()))
            .Spaced(24).High(132).Along(Align.Middle).Named("buttonGroup").ShownWhile(() => IsOpen),
        Label("txtLock", LockText).Colored(Palette.Muted).High(132).ShownWhile(() => !IsOpen))
        .Spaced(14).Padded(28, 20).Across(Align.Stretch).OnCard();

    private bool CanPay() => _items.CheckAmount(MasteryManager.LevelUpCurrency, _node.GetPrice());

    /// <summary>The text for the weapon in hand.</summary>
    private string SkillDescription() => _skills.GetSkill(_node.Stat.SkillName)?.GetSkillDescription(1, reader: BattleContext.Current?.Player) ?? "";

    private string LockText()
    {
        if (IsBlocked)
            return Lang.K.main_panel_mastery_core_lock;
        if (_node.CalcParentTotalLevel() >= _node.MinUnlockLevel)
            return $"{Lang.K.main_panel_mastery_lock}<br>{Lang.K.main_panel_mastery_needs_full}";
        var tree = _tree.Element is SkillAttribute.None ? Lang.K.main_panel_mastery_weapon : Lang.K.main_panel_mastery_elemental;
        return $"{Lang.K.main_panel_mastery_lock}<br>{Lang.K.main_panel_mastery_minlevel(tree, _node.MinUnlockLevel)}"
            + $" ({_node.CalcParentTotalLevel()}/{_node.MinUnlockLevel})";
    }

    /// <summary>Prefers a tree where potions can be spent.</summary>
    private void SelectNews() =>
        SelectTree(_tree.OnIsBadge.CurrentValue
            ? _tree
            : _mastery.Trees.FirstOrDefault(static tree => tree is { HasTab: true, OnIsBadge.CurrentValue: true }) ?? _tree);

    private void SelectTree(MasteryTree tree)
    {
        _tree = tree;
        _node = NextNode();
        Tree?.Refresh();
        if (_graph.ViewOf(_node) is { } view)
            _scroll.ShowInMiddle(view);
    }

    /// <summary>The node to raise now or with more potions, or else the highest one learned.</summary>
    private MasteryData NextNode() => _tree.FindAffordable(_items.Get(MasteryManager.LevelUpCurrency)) ?? _tree.FindAffordable(long.MaxValue)
        ?? _tree.Nodes.Where(static node => node.GetLevel() > 0).MaxBy(static node => node.Grade) ?? _tree.Nodes[0];

    private void LevelUp()
    {
        if (!_mastery.MasteryUp(_node))
            return;
        SFXManager.Instance.PlaySound(SFXType.UI_Success);
        _selectedView.PlayLevelUpFx();
        _graph.ViewOf(_node)?.PlayLevelUpFx();
    }

    private void Reset()
    {
        _mastery.ResetMastery(_node);
        _scroll.ShowInMiddle(_graph.ViewOf(_node)!, 0.35f);
    }
}
