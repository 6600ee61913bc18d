using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Sums what one fighter deals another within a moment, by element, so that many hits show as one number.</summary>
public sealed class DamageAccumulator
{
    private const float FlushInterval = 0.1f;

    private static readonly SKColor DamageToHeroes = new(0xFFFF7A6B);

    private readonly Dictionary<Source, Batch> _batches = new(64);
    private readonly List<Source> _leaving = new(64);
    private readonly DamageTextQueue _texts = new();
    private float _flushTimer;

    public static DamageAccumulator Instance => Session.State<DamageAccumulator>();

    public void AccumulateDisplay(DamageInfo damage, Character target)
    {
        if (damage.Damage <= 0)
            return;
        var source = new Source(damage.Attacker, target, damage.Attribute);
        var batch = _batches.GetValueOrDefault(source);
        _batches[source] = new Batch(batch.Damage + damage.Damage, Math.Max(batch.CriticalTier, damage.CriticalTier));
    }

    /// <summary>Once a frame while a battle is on the screen.</summary>
    public void Tick(float seconds, IBattleScreen screen)
    {
        _texts.Tick(screen);
        if (_batches.Count == 0 || (_flushTimer += seconds) < FlushInterval)
            return;
        _flushTimer %= FlushInterval;
        foreach (var (source, batch) in _batches)
            Show(source, batch);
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
        foreach (var source in _batches.Keys)
        {
            if (source.Target == target)
                _leaving.Add(source);
        }
        foreach (var source in _leaving)
        {
            _batches.Remove(source, out var batch);
            if (show)
                Show(source, batch);
        }
        _leaving.Clear();
    }

    private void Show(Source source, Batch batch)
    {
        var color = source.Attacker.Type == CharacterType.Player ? ElementColours.Of(source.Attribute).Damage : DamageToHeroes;
        // Keeps boss faces visible.
        var place = source.Target is { Type: CharacterType.Monster_Boss, HpPos: { } head } ? head : source.Target.HitPos;
        _texts.Enqueue(place.Position, batch.Damage, batch.CriticalTier, color);
    }

    private readonly record struct Source(Character Attacker, Character Target, SkillAttribute Attribute);

    private readonly record struct Batch(BigNumber Damage, int CriticalTier);
}
