using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>A fighter's temporary effects in a row: good ones in blue, bad ones in red.</summary>
internal sealed class EffectIcons : Flow
{
    private const int MaxIcons = 6;
    private const float CellSize = 38;

    private readonly List<EffectSkill> _effects = [];

    public EffectIcons() : base(isRow: true) =>
        this.Spaced(4).Along(Align.Middle).Sized(MaxIcons * (CellSize + 4), CellSize).Each(() => _effects, static effect => new Cell(effect));

    /// <summary>Null empties the row.</summary>
    public void Show(Character? fighter)
    {
        _effects.Clear();
        if (fighter is not { IsDead: false, IsInit: true })
            return;
        AddEffects(fighter.DebuffList);
        AddEffects(fighter.BuffList);
        AddEffects(fighter.EffectList);
    }

    /// <summary>The same, but above his head.</summary>
    public void Follow(Character? fighter, Camera camera)
    {
        Show(fighter);
        if (_effects.Count > 0 && fighter?.HpPos is { } head)
            Shift = camera.ToScreen(head.Position) - new Vector2(MaxIcons * (CellSize + 4) / 2, CellSize + 8);
    }

    private void AddEffects(List<EffectSkill> effects)
    {
        foreach (var effect in effects)
        {
            // Skip what lasts for the whole battle.
            if ((effect.IsBasedOnCount ? effect.Count > 0 : effect.Duration > 0) && HasIcon(effect))
                Add(effect);
        }
    }

    /// <summary>A longer stun is listed beside the one it outlasts, and takes over its icon.</summary>
    private void Add(EffectSkill effect)
    {
        for (var i = 0; i < _effects.Count; i++)
        {
            if (_effects[i].EffectName == effect.EffectName && _effects[i].Skill == effect.Skill)
            {
                _effects[i] = effect;
                return;
            }
        }
        if (_effects.Count < MaxIcons)
            _effects.Add(effect);
    }

    private static bool HasIcon(EffectSkill effect) => effect.Skill != SkillName.None
        || effect.EffectName is SkillEffectName.Debuff_Stun or SkillEffectName.Debuff_Freeze or SkillEffectName.Debuff_Airborne or SkillEffectName.Debuff_Root;

    private static string? IconOf(EffectSkill effect) => effect.Skill == SkillName.None
        ? effect.EffectName.GetEffectImage()?.Name
        : BattleManager.Instance?.SkillManager.GetSkillRef(effect.Skill)?.IconFor(effect.Owner as Player);

    private sealed class Cell : Node
    {
        private readonly Func<EffectSkill> _effect;
        private string _icon = "";
        private EffectSkill? _shownEffect;

        public Cell(Func<EffectSkill> effect)
        {
            _effect = effect;
            this.Sized(CellSize, CellSize).Add(
                Label("txtStack", () => effect().Count, static count => count > 0 ? $"{count}" : "").Sized(22).Outlined().Filling(0, 12, -4, -4));
        }

        protected override void OnRefresh()
        {
            var effect = _effect();
            if (effect != _shownEffect)
                (_shownEffect, _icon) = (effect, IconOf(effect) ?? "");
        }

        protected override void Draw(Painter painter)
        {
            if (_shownEffect is not { } effect)
                return;
            painter.Draw("shade", new SKRect(-2, -2, CellSize + 2, CellSize + 2),
                effect.EffectType == SkillEffectType.Buff ? Palette.Experience : Palette.EnemyHp[0]);
            painter.Draw(_icon, new SKRect(2, 2, CellSize - 2, CellSize - 2), SKColors.White);
            var elapsedShare = effect is { FullDuration: > 0, IsBasedOnCount: false } ? 1 - Math.Clamp(effect.Duration / effect.FullDuration, 0, 1) : 0;
            if (elapsedShare > 0)
                painter.Draw("shade", new SKRect(2, 2, CellSize - 2, 2 + elapsedShare * (CellSize - 4)), Palette.Scrim.WithAlpha(150));
        }
    }
}
