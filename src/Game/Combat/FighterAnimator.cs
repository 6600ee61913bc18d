namespace Quorvane.Combat;

/// <summary>What a fighter's body is doing. Rules set it, views read it; it needs no picture.</summary>
public sealed class FighterAnimator(World world)
{
    public const string Idle = "Idle";
    public const string Run = "Run";
    public const string Attack = "Attack";
    public const string Ultimate = "Ultimate";
    public const string Dash = "Dash";
    public const string Dead = "Dead";

    private string _state = Idle;
    private double _began;

    /// <summary>0 freezes the body.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>How fast the legs go, 1 being the fighter's own pace.</summary>
    public float MoveSpeed { get; set; } = 1;

    public float AttackSpeed { get; set; } = 1;

    /// <summary>Moves on while the game stands still.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>The present movement; a strike or dash that is over counts as standing.</summary>
    public string State => Length > 0 && Age >= Length ? Idle : _state;

    /// <summary>Seconds since the movement began, at the body's speed.</summary>
    public float Age => (float)(Now - _began) * Speed * (IsStrike ? AttackSpeed : 1);

    /// <summary>Seconds that the movement takes; 0 goes on until the next one.</summary>
    public float Length => _state switch
    {
        Idle or Run or Dead => 0,
        Ultimate => 0.8f,
        _ => 0.4f,
    };

    private bool IsStrike => _state.StartsWith(Attack, StringComparison.Ordinal);

    private double Now => IsUnscaled ? world.RealTime : world.Time;

    public void SetTrigger(string movement)
    {
        _state = movement;
        _began = Now;
    }

    public void Reset()
    {
        (Speed, IsUnscaled) = (1, false);
        SetTrigger(Idle);
    }
}
