namespace Quorvane.Progression;

/// <summary>Introduces an ability of the account, new or improved.</summary>
public sealed class PopupGetAbility(AbilityManager abilities, UpgradeManager upgrades, RepeatQuestManager quests) : Popup
{
    private const float MinViewTime = 0.5f;

    private ItemAbility _ability = new();
    private int _level;
    private float _elapsed;

    protected override bool ClosesOutside => false;

    /// <summary>Shows the player's total, this grant included. The level counts grants, whatever their size.</summary>
    public void SetData(ItemAbility granted) =>
        (_ability, _level) = (abilities.GetAbility(granted.SubType) ?? granted, upgrades.CountGrants(granted.SubType) + quests.CountGrants(granted.SubType));

    protected override Node Build() => Group(
        Column(
            Group(
                Icon("rays", 760).Centered().Faded(0.55f).RotatingForAWhile(),
                Icon(() => _ability.GetImage()?.Name, 260).Named("imgIcon").Centered()).Sized(800, 360),
            Column(
                Label("txtName", () => _ability, static ability => ability.GetName()).Styled(TextStyles.Title),
                Label("txtLevel", () => _level, static level => Lang.K.main_level(level)).Colored(Palette.Value),
                Paragraph("txtDesc", () => _ability.GetDescription()).Mid().Wide(700)).Spaced(20).Padded(48, 84, 48, 44).OnPanel().Wide(860)
                .With(Ribbon(() => _level > 1 ? Lang.K.main_popup_getability_txt_get_ability : Lang.K.main_popup_getability_txt_unlock_ability)
                    .Pinned(0.5f, 0, 0, -56)),
            Row(Label(static () => Lang.K.main_touch_close)).Padded(40, 12).OnPill()).Spaced(56).Centered(),
        TapAnywhere(Leave))
        .Filling().EachFrame((_, seconds) => _elapsed += seconds);

    protected override void OnOpening() => _elapsed = 0;

    private void Leave()
    {
        if (_elapsed > MinViewTime)
            Close();
    }
}
