using SkiaSharp;

namespace Quorvane;

/// <summary>Absorbs the first few hits taken.</summary>
public sealed class Monster_AbsorbDamage : SkillController, IAbsorbsHits
{
    private int _absorbCount;
    private SceneObject? _bubble;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        _absorbCount = (int)GetSkillStat(StatType.None);
        if (_absorbCount > 0)
            _bubble = owner.ShowSkillEffect("fx_AbsorbDamage", attachPoint: Character.AttachPoint.Body);
    }

    public bool Absorb(DamageInfo hit)
    {
        if (_absorbCount < 1)
            return false;
        if (--_absorbCount == 0)
            Owner.HideEffect(_bubble);
        return true;
    }
}

/// <summary>Periodically makes its owner invincible for a while.</summary>
public sealed class Monster_Invincible : SkillController
{
    private float _remainingSeconds;
    private SceneObject? _bubble;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (_remainingSeconds > 0)
        {
            _remainingSeconds -= World.DeltaTime;
            if (_remainingSeconds <= 0)
                SetInvincible(false);
        }
        else if (Battle?.IsBattleStop() == false && CheckSkillAvailable() && !CheckOwnerInability(Owner))
        {
            SetCooltime();
            _remainingSeconds = GetSkillDuration();
            SetInvincible(true);
        }
    }

    private void SetInvincible(bool isOn)
    {
        Owner.Invincibilities += isOn ? 1 : -1;
        if (isOn)
            _bubble = Owner.ShowSkillEffect("fx_Invincible", attachPoint: Character.AttachPoint.Body);
        else
            Owner.HideEffect(_bubble);
    }
}

/// <summary>Gives its owner a shield with no time limit.</summary>
public sealed class Monster_Shield : SkillController
{
    private const float Forever = -1;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        var amount = owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio);
        owner.Stats.AddShield(SkillName.Monster_Shield, Forever, amount, amount, false);
    }
}

/// <summary>Has a chance to stop projectiles from piercing or ricocheting.</summary>
public sealed class Monster_BlockProjectile : SkillController
{
    private static readonly FloatingWord Blocked = new("main_anti_penetration", new SKColor(0, 255, 255), 0.5f);

    public void Stop(Skill projectile)
    {
        if (!projectile.IsProjectileTypeSkill || !CheckTriggerChance())
            return;
        if (!projectile.IsPiercingProjectile && projectile.PierceCount < 1 && projectile.RicochetCount < 1)
            return;
        (projectile.PierceCount, projectile.PierceChance) = (0, 0);
        (projectile.RicochetCount, projectile.RicochetChance) = (0, 0);
        if (projectile.IsPiercingProjectile)
            projectile.Object.IsActive = false;
        Owner.ShowWord(Blocked);
    }
}
