using Engine.Physics;
using Engine.Text;
using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>A monster that charges its target. A red path on the ground shows where it is heading.</summary>
public abstract class Charger : Monster
{
    private const float PathLength = 7;

    private const float RimWidth = 0.12f;

    /// <summary>A dark rim and the red path on it. Red alone is lost on grass and soil to players who can't tell it from green.</summary>
    private LineView[]? _path;

    public override void ResetState()
    {
        base.ResetState();
        HidePath();
    }

    /// <summary>Hides the path while crowd control stops it.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsCCStopMove)
            HidePath();
    }

    protected void Charge(Character target, float speedFactor)
    {
        ShowPath(target);
        Dash(target, speedFactor);
    }

    protected void ShowPath(Character target)
    {
        if (_path is not [{ Enabled: true }, _])
            Battle?.Sound?.PlaySound(SFXType.boss_w1c1_skill_02_run);
        _path ??= [AddLine(TextStyle.Ink, RimWidth, 0), AddLine(MonsterTemplates.WarningColor, 0, 40)];
        foreach (var line in _path)
        {
            line.Enabled = true;
            line.SetPoints(Position, Flat.MoveTowards(Position, target.Position, PathLength));
        }
    }

    protected void HidePath()
    {
        foreach (var line in _path ?? [])
            line.Enabled = false;
    }

    private LineView AddLine(SKColor color, float rim, byte startAlpha)
    {
        var line = Object.Add<LineView>();
        (line.Order, line.StartWidth, line.EndWidth) = (MonsterTemplates.DangerOrder, 0.4f + 2 * rim, 1.6f + 2 * rim);
        (line.StartColor, line.EndColor) = (color.WithAlpha(startAlpha), color.WithAlpha(190));
        return line;
    }
}

/// <summary>Runs the hero down and stuns him, then walks for a while.</summary>
public sealed class MonsterZombieKing : Charger
{
    private const float DashFactor = 5;
    private const float DashInterval = 15;

    /// <summary>Seconds for which the path shows before it charges.</summary>
    private const float WarningTime = 0.8f;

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
        {
            Charge(target, DashFactor);
            return;
        }
        if (_dashCooltime < WarningTime)
            ShowPath(target);
        base.Advance(battle, target);
    }

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.Tag != BattleLayers.PlayerTag || other.Object.Get<Character>() is not { } hero)
            return;
        if (_dashCooltime <= 0 && !hero.IsDead)
            hero.AddCCState(this, SkillEffectName.Debuff_Stun, StunTime, true);
        _dashCooltime = DashInterval;
        HidePath();
    }
}

/// <summary>Charges the hero once, then walks like other monsters.</summary>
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
        HidePath();
        base.Advance(battle, target);
    }
}
