namespace Quorvane.BattleUi;

/// <summary>The hit points of all bosses on the field, cut into lines that are beaten down one after another.</summary>
public sealed class BossLines
{
    private const float LagTime = 0.3f;

    /// <summary>Seconds for which the empty bar of a fallen boss stays.</summary>
    private const float LingerTime = 2;

    private readonly List<Character> _bosses = [];
    private BigNumber _total;
    private BigNumber _current;
    private BigNumber _shield;
    private BigNumber _wholeShield;
    private int _lines;
    private float _lagSpeed;
    private float _lingering;

    /// <summary>The newest boss, who gives the bar its name and face.</summary>
    public MonsterKey? Boss { get; private set; }

    /// <summary>The same boss; null as soon as all have fallen, while <see cref="Boss"/> stays a little longer.</summary>
    public Character? Fighter => _bosses.Count > 0 ? _bosses[^1] : null;

    /// <summary>Lines left, the current one included; 0 for a bar without lines.</summary>
    public int Left { get; private set; }

    /// <summary>Lines that are gone.</summary>
    public int Beaten => _lines - Left;

    /// <summary>The filled share of the front line, or of a bar without lines.</summary>
    public float Front { get; private set; }

    /// <summary>Trails the front line briefly, to show how much a hit took.</summary>
    public float Lag { get; private set; }

    /// <summary>Share of the shield left; it is used up before the lines.</summary>
    public float Shield { get; private set; }

    /// <summary>The number on the bar: lines, or hit points without lines.</summary>
    public BigNumber Count => _lines > 0 ? Left : _current;

    public string Text => _lines > 0 ? $"x{Left}" : _current.GetUnitString(0);

    /// <summary>Once a frame.</summary>
    public void Follow(List<Character> enemies, int lines, float seconds)
    {
        foreach (var enemy in enemies)
        {
            if (enemy is { Type: CharacterType.Monster_Boss, IsDead: false } && !_bosses.Contains(enemy))
                _bosses.Add(enemy);
        }
        if (!_bosses.Exists(static boss => boss is { IsDead: false, IsInit: true }))
        {
            _bosses.Clear();
            Set(0, _total, 0, lines, seconds);
            if ((_lingering -= seconds) <= 0)
                Boss = null;
            return;
        }
        (Boss, _lingering) = ((MonsterKey)_bosses[^1].Key, LingerTime);
        (_total, _current, _shield) = (0, 0, 0);
        foreach (var boss in _bosses)
        {
            _total += boss.Stats.GetStat(StatType.Hp);
            _current += boss.IsDead ? 0 : boss.Stats.CurrentHp;
            _shield += boss.IsDead ? 0 : boss.Stats.TotalShield;
        }
        Set(_current, _total, _shield, lines, seconds);
    }

    internal void Set(BigNumber current, BigNumber total, BigNumber shield, int lines, float seconds)
    {
        (_current, _lines) = (current, lines);
        _wholeShield = shield > 0 ? BigNumber.Max(_wholeShield, shield) : 0;
        Shield = shield > 0 ? (shield / _wholeShield).ToFloat() : 0;
        if (total <= 0)
        {
            (Left, Front, Lag) = (0, 0, 1);
            return;
        }
        var left = Math.Min(lines, (int)MathF.Ceiling((current / total).ToFloat() * lines - 0.0001f));
        if (left < Left)
            (Lag, _lagSpeed) = (1, 0);
        Left = left;
        Front = (current / total).ToFloat() * Math.Max(1, lines) - Math.Max(0, left - 1);
        Lag = Math.Max(Front, Smooth(Lag, Front, seconds));
    }

    /// <summary>A critically damped spring.</summary>
    private float Smooth(float from, float to, float seconds)
    {
        var (omega, way) = (2 / LagTime, from - to);
        var pull = (_lagSpeed + omega * way) * seconds;
        var fade = MathF.Exp(-omega * seconds);
        _lagSpeed = (_lagSpeed - omega * pull) * fade;
        return to + (way + pull) * fade;
    }
}
