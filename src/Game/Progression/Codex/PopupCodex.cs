using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>The codex: collections of equipment and skills that strengthen the hero, and the monsters he has met.</summary>
public sealed class PopupCodex(CodexManager codex, EquipmentManager equipment, SkillManager skills) : Popup
{
    private const float ContentWidth = 840;
    private const float CardHeight = 300;
    private const int MonsterColumns = 5;

    private readonly TabButtonGroup _tabs = new();
    private List<CodexData> _collections = [];
    private int _levelUps;

    private CollectionType Tab => (CollectionType)_tabs.Selected.Value;

    protected override void OnOpening() => _tabs.SelectBadged();

    protected override Node Build()
    {
        _tabs.Tab("tabEquipment", static () => Lang.K.main_popup_codex_equipment, () => codex.GetBadge(CollectionType.Equipment).CurrentValue)
            .Tab("tabSkill", static () => Lang.K.main_popup_codex_skill, () => codex.GetBadge(CollectionType.Skill).CurrentValue)
            .Tab("tabMonster", static () => Lang.K.main_popup_codex_monster, () => codex.GetBadge(CollectionType.Monster).CurrentValue);
        return Frame(static () => ViewLocale.MainCodex.GetName(),
            _tabs.Sized(ContentWidth, 112),
            Row(
                Paragraph("txtDesc", Description).Sized(27).Left().Colored(Palette.Muted).Sharing(),
                Button("btnStatInfo", ShowStats, Icon("atlas_main_status", 50)).Neutral().Sized(92, 84)).Spaced(16).Wide(ContentWidth - 20)
                .ShownWhile(() => Tab is not CollectionType.Monster),
            Group(
                Collections().Filling().ShownWhile(() => Tab is not CollectionType.Monster),
                Monsters().Filling().ShownWhile(() => Tab is CollectionType.Monster)).Sized(ContentWidth, 1080).Sharing(),
            CloseButton(Close));
    }

    private string Description() => Tab is CollectionType.Equipment ? Lang.K.main_popup_codex_desc_equipment : Lang.K.main_popup_codex_desc_skill;

    private void ShowStats() => UIManager.Instance.Pop<PopupStatus>(popup => popup.SetStatus(
        Tab is CollectionType.Equipment ? PopupStatus.ContentStatType.Codex_Equipment : PopupStatus.ContentStatType.Codex_Skill));

    private Scroll Collections() => List("grid", () => _collections, ContentWidth, CardHeight,
        collection => new CodexCard(codex, equipment, skills, collection, LevelUp))
        .Bound(() => (Tab, _levelUps, IsOpen), (_, _) => _collections = codex.GetCollections(Tab))
        .Bound(() => Tab, static (list, _) => list.Progress = 0);

    private void LevelUp(CodexData collection)
    {
        if (codex.TryLevelUp(collection))
            _levelUps++;
    }

    private Scroll Monsters() => Scroll("monsterContainer", Column(
        Tiles(MonsterColumns).Spaced(16, 24).With([.. CodexManager.Monsters.Select(Portrait)])).Padded(12, 24));

    /// <summary>A shadow until the monster has been met.</summary>
    private UIButton Portrait(MonsterKey monster)
    {
        var cell = Touchable("btn" + monster, static () => { },
            FrameArt("card").Ordered(-2),
            Icon(monster.ToString(), 136).Centered(0, -4)
                .Bound(() => codex.IsDiscovered(monster), static (face, isKnown) => face.Tint = isKnown ? SKColors.White : Palette.Ink),
            Row(Icon("atlas_main_icon_gem", 44), Label("txtRewardAmount", static () => $"{CodexManager.GemRewardAmount}").Sized(28).Outlined())
                .Pinned(0.5f, 1, 0, -12).ShownWhile(() => codex.IsMonsterRewardClaimable(monster)))
            .Badged(() => codex.IsMonsterRewardClaimable(monster)).EnabledWhile(() => codex.IsDiscovered(monster)).Sized(150, 160);
        cell.Clicked = () => ClaimOrExplain(monster, cell);
        return cell;
    }

    private void ClaimOrExplain(MonsterKey monster, Node cell)
    {
        if (codex.IsMonsterRewardClaimable(monster) && codex.ClaimMonsterRewards() is { } reward)
            UIManager.Instance.PopGetReward(reward);
        else if (codex.IsDiscovered(monster))
            UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetMonster(monster, cell));
    }
}
