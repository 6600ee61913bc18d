using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>Runs the hero down and stuns him, then walks for a while.</summary>
public sealed class MonsterZombieKing : Monster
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
            Dash(target, DashFactor);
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
    }
}

/// <summary>Storms up to the hero once, then walks like the others.</summary>
public sealed class MonsterShieldbearer : Monster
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
        if (_hasDashed)
            base.Advance(battle, target);
        else
            Dash(target, DashFactor);
    }
}
