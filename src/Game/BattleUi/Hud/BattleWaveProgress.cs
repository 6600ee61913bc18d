namespace Quorvane.BattleUi;

/// <summary>Progress through the waves of a chapter, with a mark for each boss, or at the end if there is none.</summary>
internal sealed class BattleWaveProgress : Node
{
    private const float MarkSize = 76;

    private readonly BattleManager _battle;
    private float _shownProgress;

    public BattleWaveProgress(BattleManager battle)
    {
        _battle = battle;
        Add(Bar(() => _shownProgress, Palette.Progress).Filling());
        var waves = battle.BattleWaves;
        for (var wave = 0; wave < waves.Length; wave++)
        {
            if (waves[wave].WaveData.Mode == BattleMode.Boss)
                Add(Mark(wave, "skull"));
        }
        if (Children.Count == 1)
            Add(Mark(waves.Length - 1, "ui_star"));
    }

    private float TargetProgress => (float)Math.Min(_battle.BattleWaveLevel + 1, _battle.BattleWaves.Length) / _battle.BattleWaves.Length;

    protected override void OnStep(float seconds) => _shownProgress += (TargetProgress - _shownProgress) * Math.Clamp(2 * seconds, 0, 1);

    /// <summary>Stands at the end of its wave, and turns gray after it.</summary>
    private Node Mark(int wave, string icon)
    {
        var mark = Group(
            new Image("diamond").Filling().Tinted(() => wave < _battle.BattleWaveLevel ? Palette.Muted : Palette.EnemyHp[0]),
            Icon(icon, 38).Centered())
            .Sized(MarkSize, MarkSize).Pinned((wave + 1f) / _battle.BattleWaves.Length, 0.5f);
        mark.Pivot = new Vector2(0.5f);
        return mark;
    }
}
