using Engine.Physics;
using Quorvane.Ui;
using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>
/// A monster that runs its target down. It stands for a moment and shows where it is going to, so that one can step aside.
/// </summary>
public abstract class Charger : Monster
{
    private const float WindUp = 0.5f;
    private const float WarningLength = 7;

    private static readonly SKColor Warning = new(0xFF, 0x5A, 0x4D);

    private LineView? _warning;
    private float _waited;

    public override void ResetState()
    {
        base.ResetState();
        EndCharge();
    }

    protected void Charge(Character target, float factor)
    {
        if (_waited == 0)
        {
            Announce();
            Battle?.Sound?.PlaySound(SFXType.boss_w1c1_skill_02_run);
        }
        _waited += World.DeltaTime;
        var way = target.Position - Position;
        SetSide(way);
        _warning!.SetPoints(Position, Flat.MoveTowards(Position, target.Position, Math.Min(1, _waited / WindUp) * WarningLength));
        if (_waited >= WindUp)
            Dash(target, factor);
    }

    protected void EndCharge()
    {
        _waited = 0;
        if (_warning is not null)
            _warning.Enabled = false;
    }

    private void Announce()
    {
        if (_warning is null)
            Object.Add(_warning = new LineView { Order = -1, StartWidth = 0.4f, EndWidth = 1.6f, StartColor = Warning.WithAlpha(40), EndColor = Warning.WithAlpha(190) });
        _warning.Enabled = true;
    }
}

/// <summary>Runs the hero down and stuns him, then walks for a while.</summary>
public sealed class MonsterZombieKing : Charger
{
    private const float DashFactor = 5;
    private const float DashPause = 15;
    private const float StunTime = 1;

    private float _dashCooltime;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        _dashCooltime = 0;
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (_dashCooltime > 0)
            _dashCooltime -= World.DeltaTime;
    }

    protected override void Advance(IBattle battle, Character target)
    {
        if (_dashCooltime <= 0)
            Charge(target, DashFactor);
        else
            base.Advance(battle, target);
    }

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.Tag != BattleLayers.PlayerTag || other.Object.Get<Character>() is not { } hero)
            return;
        if (_dashCooltime <= 0 && !hero.IsDead)
            hero.AddCCState(this, SkillEffectName.Debuff_Stun, StunTime, true);
        _dashCooltime = DashPause;
        EndCharge();
    }
}

/// <summary>Storms up to the hero once, then walks like the others.</summary>
public sealed class MonsterShieldbearer : Charger
{
    private const float DashFactor = 20;
    private const float DashStopRange = 6;

    private bool _hasDashed;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        _hasDashed = false;
    }

    protected override void Advance(IBattle battle, Character target)
    {
        _hasDashed |= battle.BattleContents == BattleContents.CoOp || CheckDistance(DashStopRange, target);
        if (!_hasDashed)
        {
            Charge(target, DashFactor);
            return;
        }
        EndCharge();
        base.Advance(battle, target);
    }
}
