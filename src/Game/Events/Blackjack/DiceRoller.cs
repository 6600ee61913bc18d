namespace Quorvane.Events;

/// <summary>Rolls two dice at a time.</summary>
public interface IDiceRoller
{
    (int Die1, int Die2) Roll();

    /// <summary>Restarts the seed's sequence, skipping the first rolls.</summary>
    void Reset(int seed, int skipRolls);
}

/// <summary>A seed yields the same dice on every machine and forever, so quitting the game can't change them.</summary>
public sealed class SeededDiceRoller : IDiceRoller
{
    private const int FaceCount = 6;

    private readonly RandomSource _random = new(0);

    public (int Die1, int Die2) Roll() => (RollOne(), RollOne());

    public void Reset(int seed, int skipRolls)
    {
        _random.Reseed(seed);
        for (var i = 0; i < skipRolls; i++)
            Roll();
    }

    private int RollOne() => _random.Range(1, FaceCount + 1);
}
