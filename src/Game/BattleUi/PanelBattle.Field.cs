namespace Quorvane.BattleUi;

// Drawn over the field: the hero's target, crowd control on him, and warnings.
public sealed partial class PanelBattle
{
    private readonly List<(SkillEffectName Effect, float Duration)> _ccEffects = [];

    public override void AddPlayerCCStateUI(SkillEffectName effect, float duration)
    {
        base.AddPlayerCCStateUI(effect, duration);
        _ccEffects.RemoveAll(entry => entry.Effect == effect);
        _ccEffects.Add((effect, duration));
    }

    public override void ShowAdChest() => Hints.Add(new RewardAdFloatingMover(Battle, Camera));

    /// <summary>The crowd is about to go berserk, or has.</summary>
    private Flow? BerserkWarning() => Battle is not StageBattleManager stage ? null
        : Row(Label("txtBerserk", () => (int)MathF.Ceiling(stage.BerserkRemainTime),
            static seconds => seconds > 0 ? $"{Lang.K.main_panel_battle_rage_warning} {Lang.K.main_second(seconds)}" : Lang.K.main_panel_battle_rage)
            .Sized(40).RedWhile(() => stage.BerserkRemainTime <= UrgentTime)).Padded(36, 10).OnPill().Pinned(0.5f, 0, 0, 438)
            .ShownWhile(() => stage.IsBerserkMode || stage.BerserkRemainTime > 0);

    private Node TargetInfo() => Group(
        Row(Icon(() => AimedTarget is Monster target ? ((MonsterKey)target.Key).ToString() : "", 84),
            Column(Label("txtMonsterName", () => AimedTarget, static target => NameOf(target)).Sized(26).Left(),
                Bar(() => AimedTarget?.Stats.HealthShare ?? 0, Palette.EnemyHp[0]).With(
                    Label("txtHP", () => (int)MathF.Round(100 * (AimedTarget?.Stats.HealthShare ?? 0)), Percent)
                        .Sized(24).Outlined().Filling()).High(38))
                .Spaced(4).Across(Align.Stretch).Sharing(),
            Button("btnClose", () => Hero!.AimedTarget = null, Icon("ui_close", 34)).Neutral().Sized(84, 84))
            .Spaced(12).Padded(14, 10).OnCard().Filling())
        .At(290, 1386, 500, 112).ShownWhile(() => IsAiming);

    private Flow CcEffects() => Row().Spaced(10).Each(() => _ccEffects, entry => Row(
            Icon(() => entry().Effect.GetEffectImage()?.Name, 36),
            Label("txtCCName", () => entry().Effect, static effect => effect.GetEffectName()).Sized(26).Outlined().Colored(Palette.Bad),
            Label("txtTimer", () => (int)(10 * GetRemainingTime(entry().Effect)), static tenths => $"{tenths / 10f:0.#}").Sized(26).Outlined())
        .Spaced(8).Padded(18, 4).OnPill())
        // Above the target's card, which longer names would cover.
        .Bound(() => IsAiming, static (row, isAiming) => row.At(24, isAiming ? 1330 : 1442, 1032, 48));

    private bool IsAiming => AimedTarget is { IsDead: false, IsInit: true };

    private Character? AimedTarget => Hero is { AimedTarget: { } target } && target.Exists() ? target : null;

    private float GetRemainingTime(SkillEffectName effect) => Hero?.CCState.TryGetValue(effect, out var entry) == true ? entry.Duration : 0;

    private void RemoveEndedEffects()
    {
        for (var i = _ccEffects.Count - 1; i >= 0; i--)
        {
            if (GetRemainingTime(_ccEffects[i].Effect) <= 0)
                _ccEffects.RemoveAt(i);
        }
    }

    private static string NameOf(Character? target)
    {
        if (target is null)
            return "";
        var name = ((MonsterKey)target.Key).GetMonsterName();
        return target.Type switch
        {
            CharacterType.Monster_Boss => Lang.K.main_with_kind(name, Lang.K.main_monstertype_boss),
            CharacterType.Monster_SuperElite => Lang.K.main_with_kind(name, Lang.K.main_monstertype_superelite),
            CharacterType.Monster_Elite => Lang.K.main_with_kind(name, Lang.K.main_monstertype_elite),
            _ => name,
        };
    }
}
