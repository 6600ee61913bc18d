namespace Quorvane.BattleUi;

/// <summary>The hit points of all bosses on the field, cut into lines that are beaten down one after another.</summary>
public sealed class BossLines
{
    private const float LagTime = 0.3f;

    /// <summary>Seconds for which the empty bar of a fallen boss stays.</summary>
    private const float LingerTime = 2;

    private readonly List<Character> _bosses = [];
    private BigNumber _totalHp;
    private BigNumber _currentHp;
    private BigNumber _shield;
    private BigNumber _maxShield;
    private int _lineCount;
    private float _lagSpeed;
    private float _remainingLingerTime;

    /// <summary>The newest boss, who gives the bar its name and face.</summary>
    public MonsterKey? BossKey { get; private set; }

    /// <summary>The same boss; null as soon as all have fallen, while <see cref="BossKey"/> stays a little longer.</summary>
    public Character? NewestBoss => _bosses.Count > 0 ? _bosses[^1] : null;

    /// <summary>Lines left, the current one included; 0 for a bar without lines.</summary>
    public int RemainingLines { get; private set; }

    /// <summary>Lines that are gone.</summary>
    public int BeatenLines => _lineCount - RemainingLines;

    /// <summary>The filled share of the front line, or of a bar without lines.</summary>
    public float FrontShare { get; private set; }

    /// <summary>Trails the front line briefly, to show how much a hit took.</summary>
    public float LagShare { get; private set; }

    /// <summary>Share of the shield left; it is used up before the lines.</summary>
    public float ShieldShare { get; private set; }

    /// <summary>The number on the bar: lines, or hit points without lines.</summary>
    public BigNumber Count => _lineCount > 0 ? RemainingLines : _currentHp;

    public string Text => _lineCount > 0 ? $"x{RemainingLines}" : _currentHp.GetUnitString(0);

    /// <summary>Once a frame.</summary>
    public void Tick(List<Character> enemies, int lineCount, float seconds)
    {
        foreach (var enemy in enemies)
        {
            if (enemy is { Type: CharacterType.Monster_Boss, IsDead: false } && !_bosses.Contains(enemy))
                _bosses.Add(enemy);
        }
        if (!_bosses.Exists(static boss => boss is { IsDead: false, IsInit: true }))
        {
            _bosses.Clear();
            Set(0, _totalHp, 0, lineCount, seconds);
            if ((_remainingLingerTime -= seconds) <= 0)
                BossKey = null;
            return;
        }
        (BossKey, _remainingLingerTime) = ((MonsterKey)_bosses[^1].Key, LingerTime);
        (_totalHp, _currentHp, _shield) = (0, 0, 0);
        foreach (var boss in _bosses)
        {
            _totalHp += boss.Stats.GetStat(StatType.Hp);
            _currentHp += boss.IsDead ? 0 : boss.Stats.CurrentHp;
            _shield += boss.IsDead ? 0 : boss.Stats.TotalShield;
        }
        Set(_currentHp, _totalHp, _shield, lineCount, seconds);
    }

    internal void Set(BigNumber currentHp, BigNumber totalHp, BigNumber shield, int lineCount, float seconds)
    {
        (_currentHp, _lineCount) = (currentHp, lineCount);
        _maxShield = shield > 0 ? BigNumber.Max(_maxShield, shield) : 0;
        ShieldShare = shield > 0 ? (shield / _maxShield).ToFloat() : 0;
        if (totalHp <= 0)
        {
            (RemainingLines, FrontShare, LagShare) = (0, 0, 1);
            return;
        }
        var remainingLines = Math.Min(lineCount, (int)MathF.Ceiling((currentHp / totalHp).ToFloat() * lineCount - 0.0001f));
        if (remainingLines < RemainingLines)
            (LagShare, _lagSpeed) = (1, 0);
        RemainingLines = remainingLines;
        FrontShare = (currentHp / totalHp).ToFloat() * Math.Max(1, lineCount) - Math.Max(0, remainingLines - 1);
        LagShare = Math.Max(FrontShare, Smooth(LagShare, FrontShare, seconds));
    }

    /// <summary>A critically damped spring.</summary>
    private float Smooth(float from, float to, float seconds)
    {
        var (omega, offset) = (2 / LagTime, from - to);
        var pull = (_lagSpeed + omega * offset) * seconds;
        var fade = MathF.Exp(-omega * seconds);
        _lagSpeed = (_lagSpeed - omega * pull) * fade;
        return to + (offset + pull) * fade;
    }
}
