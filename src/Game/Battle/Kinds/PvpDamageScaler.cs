namespace Quorvane.Battle;

/// <summary>
/// Keeps matches from ending at once by capping the share of health a hero can lose within a second. The cap rises with the
/// opponent's strength; a far stronger one has none.
/// </summary>
public sealed class PvpDamageScaler
{
    private const double SoftStartPerSec = 0.1;
    private const double CapBasePerSec = 0.15;
    private const double CapPerHit = 0.1;
    private const double MinHitFloor = 0.0005;
    private const double FloorLeakCapPerSec = 0.02;
    private const double WindowSec = 1;
    private const double RatioExponent = 0.35;
    private const double BypassThreshold = 3;
    private const double RampStart = 2;
    private const double RampGain = 2;
    private const double GapThreshold = 0.5;

    /// <summary>
    /// Raises the cap for weapons that start dealing damage late. Those with more reach or instant hits start earlier, and
    /// because all hits are capped alike, the late ones would never catch up. The cap renews once a second, so small changes may do
    /// nothing, but above 1.11 an equal opponent falls almost a second sooner. See `./bench weapons`.
    /// </summary>
    private static readonly Dictionary<SkillName, double> CapFactors = new()
    {
        [SkillName.Sword] = 1.115,
        [SkillName.Shield] = 1.115,
        [SkillName.Dagger] = 1.09,
    };

    private readonly Queue<Hit> _window = new(64);
    private readonly double _cap;
    private double _rawSum;
    private double _effSum;
    private double _floorSum;

    /// <param name="powerRatio">The attacker's strength as a multiple of the victim's.</param>
    /// <param name="weapon">The attacker's.</param>
    public PvpDamageScaler(double powerRatio, SkillName weapon = SkillName.None)
    {
        if (powerRatio <= 0 || !double.IsFinite(powerRatio))
            powerRatio = 1;
        BypassScaling = powerRatio >= BypassThreshold;
        IncomingGapMult = powerRatio >= GapThreshold ? 1 : (float)Math.Max(0.1, Math.Sqrt(powerRatio / GapThreshold));
        _cap = CapBasePerSec * Math.Clamp(Math.Pow(powerRatio, RatioExponent), 0.7, 1.3)
            * (1 + Math.Max(0, powerRatio - RampStart) * RampGain) * CapFactors.GetValueOrDefault(weapon, 1);
    }

    public bool BypassScaling { get; }

    /// <summary>Damage factor for a much weaker attacker.</summary>
    public float IncomingGapMult { get; }

    /// <summary>How much of a hit gets through; both are shares of full health.</summary>
    public double Scale(double raw, double time)
    {
        if (raw <= 0)
            return 0;
        while (_window.TryPeek(out var oldest) && time - oldest.Time > WindowSec)
            AddToSums(_window.Dequeue(), -1);
        var share = Math.Clamp(Saturate(_rawSum + raw) - _effSum, 0, CapPerHit);
        var floor = Math.Clamp(Math.Min(MinHitFloor, raw) - share, 0, Math.Max(0, FloorLeakCapPerSec - _floorSum));
        var hit = new Hit(time, raw, Math.Min(share + floor, raw), floor);
        _window.Enqueue(hit);
        AddToSums(hit, 1);
        return hit.Eff;
    }

    public void ResetWindow()
    {
        _window.Clear();
        (_rawSum, _effSum, _floorSum) = (0, 0, 0);
    }

    private void AddToSums(Hit hit, int sign)
    {
        _rawSum += sign * hit.Raw;
        _effSum += sign * hit.Eff;
        _floorSum += sign * hit.Floor;
    }

    /// <summary>Leaves small sums as they are, then approaches the cap.</summary>
    private double Saturate(double sum)
    {
        var headroom = _cap - SoftStartPerSec;
        if (sum <= SoftStartPerSec)
            return sum;
        return headroom <= 1e-9 ? SoftStartPerSec : SoftStartPerSec + headroom * (1 - Math.Exp((SoftStartPerSec - sum) / headroom));
    }

    private readonly record struct Hit(double Time, double Raw, double Eff, double Floor);
}
