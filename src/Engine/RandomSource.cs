namespace Engine;

/// <summary>A small seedable generator with the same results on every machine (xoshiro128**).</summary>
public sealed class RandomSource
{
    private uint _a, _b, _c, _d;

    public RandomSource(int seed) => Reseed(seed);

    public void Reseed(int seed)
    {
        var mix = (ulong)(uint)seed;
        _a = Next(ref mix);
        _b = Next(ref mix);
        _c = Next(ref mix);
        _d = Next(ref mix);

        static uint Next(ref ulong mix)
        {
            mix += 0x9E3779B97F4A7C15;
            var z = (mix ^ (mix >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return (uint)(z >> 32);
        }
    }

    /// <summary>From 0 to 1, always the same for the same two numbers.</summary>
    public static float Noise(int seed, int number)
    {
        var hash = (uint)(seed * 374761393 + number * 668265263);
        hash = (hash ^ (hash >> 13)) * 1274126177;
        return ((hash ^ (hash >> 16)) & 0xFFFFFF) / 16777216f;
    }

    public uint NextBits()
    {
        var result = uint.RotateLeft(_b * 5, 7) * 9;
        var shifted = _b << 9;
        _c ^= _a;
        _d ^= _b;
        _b ^= _c;
        _a ^= _d;
        _c ^= shifted;
        _d = uint.RotateLeft(_d, 11);
        return result;
    }

    /// <summary>From 0 to 1, both included.</summary>
    public float NextFloat() => (NextBits() >> 8) / 16777215f;

    /// <summary>From a to b, both included.</summary>
    public float Range(float a, float b) => a + (b - a) * NextFloat();

    /// <summary>From a to b, excluding b; a if b isn't greater.</summary>
    public int Range(int a, int b) => b <= a ? a : a + (int)(((ulong)NextBits() * (ulong)((long)b - a)) >> 32);

    public bool Chance(float chance) => chance > 0 && NextFloat() <= chance;

    public void Shuffle<T>(IList<T> items)
    {
        for (var i = items.Count - 1; i > 0; i--)
        {
            var swapIndex = Range(0, i + 1);
            (items[i], items[swapIndex]) = (items[swapIndex], items[i]);
        }
    }
}
