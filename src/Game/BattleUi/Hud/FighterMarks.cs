using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>
/// Health bars over heroes and elites, and icons at the screen's edge for those out of sight. One node draws them all, so
/// that a crowd of elites costs no more than its bars.
/// </summary>
internal sealed class FighterMarks : Node
{
    /// <summary>How many fighters show their effects at once; the hero is the first.</summary>
    private const int MaxEffectRows = 7;

    private const int MaxBlockSigns = 12;
    private const int ObeliskCount = 4;

    private const float SideMargin = 56;
    private const float Top = 330;
    private const float Bottom = 1450;

    private readonly BattleManager _battle;
    private readonly Camera _camera;
    private readonly Func<Character?>? _bossInBar;
    private readonly EffectIcons[] _effectRows = new EffectIcons[MaxEffectRows];
    private readonly FighterSign[] _blockSigns = new FighterSign[MaxBlockSigns];
    private readonly FighterSign[] _obeliskSigns = new FighterSign[ObeliskCount];

    /// <param name="battle">Whose fighters are marked.</param>
    /// <param name="camera">Sees them.</param>
    /// <param name="bossInBar">The boss whose effects the boss bar already shows.</param>
    public FighterMarks(BattleManager battle, Camera camera, Func<Character?>? bossInBar)
    {
        (_battle, _camera, _bossInBar) = (battle, camera, bossInBar);
        for (var i = 0; i < MaxEffectRows; i++)
            Add(_effectRows[i] = new EffectIcons());
        for (var i = 0; i < MaxBlockSigns; i++)
            Add(_blockSigns[i] = FighterSign.HitBlocks(camera));
        for (var i = 0; i < ObeliskCount; i++)
            Add(_obeliskSigns[i] = FighterSign.HitPoints(camera));
    }

    protected override void OnRefresh()
    {
        _effectRows[0].Follow(_battle.Player, _camera);
        var (nextEffects, nextBlock, nextObelisk) = (1, 0, 0);
        if (_battle.Player is { IsDead: false, Stats.HitBlockCount: var ownBlocks } hero && ownBlocks > 0)
            _blockSigns[nextBlock++].Follow(hero);
        foreach (var ally in _battle.PlayerAllies)
        {
            if (ally is Player && ally != _battle.Player)
                _effectRows[nextEffects++].Follow(ally, _camera);
        }
        var bossInBar = _bossInBar?.Invoke();
        foreach (var enemy in _battle.Enemies)
        {
            if ((enemy.IsEliteMonster || enemy is Player) && enemy != bossInBar && nextEffects < MaxEffectRows)
                _effectRows[nextEffects++].Follow(enemy, _camera);
            if (nextBlock < MaxBlockSigns && enemy is { IsDead: false, IsInit: true } && enemy.Stats.HitBlockCount > 0)
                _blockSigns[nextBlock++].Follow(enemy);
            // They differ in strength, so the bars alone don't tell which one breaks first.
            if (nextObelisk < ObeliskCount && enemy is { Type: CharacterType.Obelisk, IsDead: false, IsInit: true })
                _obeliskSigns[nextObelisk++].Follow(enemy);
        }
        for (; nextEffects < MaxEffectRows; nextEffects++)
            _effectRows[nextEffects].Show(null);
        for (; nextBlock < MaxBlockSigns; nextBlock++)
            _blockSigns[nextBlock].Follow(null);
        for (; nextObelisk < ObeliskCount; nextObelisk++)
            _obeliskSigns[nextObelisk].Follow(null);
    }

    protected override void Draw(Painter painter)
    {
        foreach (var ally in _battle.PlayerAllies)
        {
            if (ally is Player { IsDead: false })
                DrawBar(painter, ally, 150, Palette.Hp);
        }
        if (_battle is IGoldTempleBattle { GoldTempleChest: { } chest })
            DrawMark(painter, chest, Palette.Hp);
        foreach (var token in _battle.AugmentTokens)
        {
            if (_camera.ToScreen(token.Object.Position) is var position && IsOutOfSight(position))
                DrawIndicator(painter, token.Icon.Sprite, position, Palette.Value);
        }
        foreach (var enemy in _battle.Enemies)
        {
            if (enemy is { Type: CharacterType.Obelisk, IsDead: false, IsInit: true })
                DrawBar(painter, enemy, 120, Palette.EnemyHp[0]);
            else
                DrawMark(painter, enemy, enemy.Type == CharacterType.Object ? Palette.Value : Palette.EnemyHp[0]);
        }
    }

    private void DrawMark(Painter painter, Character fighter, SKColor color)
    {
        if (fighter.IsDead || !fighter.IsInit || fighter.OffscreenIndicator is not { } indicator)
            return;
        var position = _camera.ToScreen(fighter.HitPos.Position);
        if (IsOutOfSight(position))
            DrawIndicator(painter, indicator, position, color);
        else if (fighter.Type != CharacterType.Monster_Boss)
            DrawBar(painter, fighter, 120, color);
    }

    private void DrawBar(Painter painter, Character fighter, float width, SKColor color)
    {
        var stats = fighter.Stats;
        var total = stats.GetStat(StatType.Hp) + stats.TotalShield;
        if (fighter.HpPos is not { } anchor || total <= 0)
            return;
        var position = _camera.ToScreen(anchor.Position) - new Vector2(width / 2, 0);
        var health = (stats.CurrentHp / total).ToFloat();
        painter.Draw("bar_back", SKRect.Create(position.X, position.Y, width, 24), SKColors.White);
        if (stats.TotalShield > 0)
            Fill(health + (stats.TotalShield / total).ToFloat(), Palette.Shield);
        Fill(health, color);

        void Fill(float share, SKColor tint) =>
            painter.Draw("bar_fill", SKRect.Create(position.X + 4, position.Y + 4, Math.Max(16, (width - 8) * Math.Min(1, share)), 16), tint);
    }

    private static bool IsOutOfSight(Vector2 position) => position.X < 0 || position.X > Camera.Canvas.X || position.Y < Top - 200 || position.Y > Bottom + 90;

    private static void DrawIndicator(Painter painter, string sprite, Vector2 position, SKColor color)
    {
        var clamped = new Vector2(Math.Clamp(position.X, SideMargin, Camera.Canvas.X - SideMargin), Math.Clamp(position.Y, Top, Bottom));
        painter.Draw("diamond", SKRect.Create(clamped.X - 42, clamped.Y - 42, 84, 84), color);
        painter.Draw(sprite, SKRect.Create(clamped.X - 24, clamped.Y - 24, 48, 48), SKColors.White);
    }
}
