using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Shows damage numbers a few at a time, each where the hit landed, since the fighter may be gone by then. Drops the oldest when full.</summary>
public sealed class DamageTextQueue
{
    private const int MaxQueued = 256;
    private const int MaxPerFrame = 20;

    private static readonly SKColor CriticalMarkColor = SKColors.White;
    private static readonly SKColor SuperCriticalMarkColor = new(255, 60, 200);

    private readonly Item[] _items = new Item[MaxQueued];
    private int _head;

    public int Count { get; private set; }

    public void Enqueue(Vector3 position, BigNumber damage, int criticalTier, SKColor color)
    {
        if (Count == MaxQueued)
        {
            _head = (_head + 1) % MaxQueued;
            Count--;
        }
        _items[(_head + Count++) % MaxQueued] = new Item(position, damage, criticalTier, color, DamageTextRandom.Range(0, 4));
    }

    /// <summary>Once a frame.</summary>
    public void Tick(IBattleScreen screen)
    {
        var (shownCount, keptCount) = (0, 0);
        for (var i = 0; i < Count; i++)
        {
            var item = _items[(_head + i) % MaxQueued];
            if (item.Delay > 0)
                item = item with { Delay = item.Delay - 1 };
            else if (shownCount < MaxPerFrame)
            {
                shownCount++;
                Show(item, screen);
                continue;
            }
            _items[(_head + keptCount++) % MaxQueued] = item;
        }
        for (var i = keptCount; i < Count; i++)
            _items[(_head + i) % MaxQueued] = default;
        Count = keptCount;
    }

    public void Clear()
    {
        Array.Clear(_items);
        (_head, Count) = (0, 0);
    }

    private static void Show(Item item, IBattleScreen screen)
    {
        var (size, mark) = item.CriticalTier switch
        {
            <= 0 => (1f, default(SKColor?)),
            1 => (1.3f, CriticalMarkColor),
            _ => (2f, SuperCriticalMarkColor),
        };
        screen.ShowDamageText(item.Damage.GetUnitString(0), item.Position, size, item.Color, mark);
    }

    private readonly record struct Item(Vector3 Position, BigNumber Damage, int CriticalTier, SKColor Color, int Delay);
}
