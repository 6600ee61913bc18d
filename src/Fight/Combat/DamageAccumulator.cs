using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Sums what one fighter deals another within a moment, by element, so that many hits show as one number.</summary>
public sealed class DamageAccumulator
{
    private const float FlushInterval = 0.1f;

    private static readonly SKColor EnemyDamageColor = new(0xFFFF7A6B);

    private readonly Dictionary<BatchKey, Batch> _batches = new(64);
    private readonly List<BatchKey> _removedKeys = new(64);
    private readonly DamageTextQueue _texts = new();
    private float _flushTimer;

    public static DamageAccumulator Instance => Session.State<DamageAccumulator>();

    public void AccumulateDisplay(DamageInfo hit, Character target)
    {
        if (hit.Damage <= 0)
            return;
        var key = new BatchKey(hit.Attacker, target, hit.Attribute);
        var batch = _batches.GetValueOrDefault(key);
        _batches[key] = new Batch(batch.Damage + hit.Damage, Math.Max(batch.CriticalTier, hit.CriticalTier));
    }

    /// <summary>Once a frame while a battle is on the screen.</summary>
    public void Tick(float seconds, IBattleScreen screen)
    {
        _texts.Tick(screen);
        if (_batches.Count == 0 || (_flushTimer += seconds) < FlushInterval)
            return;
        _flushTimer %= FlushInterval;
        foreach (var (key, batch) in _batches)
            Show(key, batch);
        _batches.Clear();
    }

    /// <summary>Shows at once what a dying fighter has taken.</summary>
    public void FlushTarget(Character target) => RemoveTarget(target, true);

    public void DiscardTarget(Character target) => RemoveTarget(target, false);

    public void Clear()
    {
        _batches.Clear();
        _texts.Clear();
        _flushTimer = 0;
    }

    private void RemoveTarget(Character target, bool show)
    {
        if (_batches.Count == 0)
            return;
        foreach (var key in _batches.Keys)
        {
            if (key.Target == target)
                _removedKeys.Add(key);
        }
        foreach (var key in _removedKeys)
        {
            _batches.Remove(key, out var batch);
            if (show)
                Show(key, batch);
        }
        _removedKeys.Clear();
    }

    private void Show(BatchKey key, Batch batch)
    {
        var color = key.Attacker.Type == CharacterType.Player ? ElementColors.Of(key.Attribute).Damage : EnemyDamageColor;
        // Keeps boss faces visible.
        var position = key.Target is { Type: CharacterType.Monster_Boss, HpPos: { } head } ? head.Position : key.Target.BodyPosition;
        _texts.Enqueue(position, batch.Damage, batch.CriticalTier, color);
    }

    private readonly record struct BatchKey(Character Attacker, Character Target, SkillAttribute Attribute);

    private readonly record struct Batch(BigNumber Damage, int CriticalTier);
}
