namespace Quorvane.Combat;

// The way of a hit: refused, or calculated, reported, answered by skills, and taken from shields and hit points.
public partial class Character
{
    private const float HitSparkPause = 0.1f;
    private const float ParriedShare = 0.25f;
    private const float IdleHitShare = 0.35f;
    private const float RecordedHitShare = 0.1f;

    /// <summary>Seconds until the next spark may show.</summary>
    public float fxHitCooltime;

    /// <summary>Every hit comes in here. True when it landed, also when a shield or a block took it.</summary>
    public virtual bool Damaged(DamageInfo damage) =>
        Battle?.IsBattleStop() == false && isInit && !isDead
        && isAttackable(damage) && damage.damage > 0 && damage.attacker != this
        && ProcessDamage(damage);

    /// <summary>Whether anything refuses the hit. A parried one lands with a quarter of its force.</summary>
    public bool isAttackable(DamageInfo damage)
    {
        if (isDead)
            return false;
        GetSkillController(SkillName.Ghost)?.Activate_PassiveEffect(this);
        if (FindImmunity(damage) is { } immunity)
            return Refuse(immunity);
        if (GetSkillController(SkillName.ShockAbsorption) is IDamageAbsorber absorber && absorber.AbsorbDamage(damage.attacker))
            return Refuse(FloatingWord.Absorbed);
        if (GetSkillController(SkillName.Monster_AbsorbDamage) is { } sponge && sponge.GetSkillValue(this) > 0)
        {
            Say(FloatingWord.Absorbed);
            sponge.Damaged_PassiveEffect_Multiple(damage.attacker, damage);
            return false;
        }
        if (CheckEvade() || isAllEvade > 0)
        {
            SkillManager?.Activate_Evade_ownSkills_Once(this, damage.attacker);
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Evaded);
        }
        if (damage.attacker.GetSkillController(damage.skillName) is { } striking && !striking.CheckAttackAccuracy())
        {
            Battle?.Sound?.PlaySound(SFXType.Dash, true);
            return Refuse(FloatingWord.Missed);
        }
        if (CheckParrying())
            Parry(damage);
        return true;
    }

    public bool CheckEvade() => Roll(StatType.Evasion);

    public bool CheckParrying() => Roll(StatType.Parrying);

    /// <summary>Whether no hit of that packet has landed on this fighter before.</summary>
    public bool CheckIsFirstHitSkill(DamageInfo damage) => !hitSkillList.Contains(damage.uniqueID);

    /// <summary>The struck fighter's weapon strikes back at once.</summary>
    public void CounterAttack(Character attacker)
    {
        Say(FloatingWord.Countered);
        weaponSkill?.ForceAttack(attacker, SkillAttackType.CounterAttack);
        SkillManager?.Activate_CounterAttack_ownSkills(this, attacker);
    }

    /// <summary>Lets a short word rise from the fighter.</summary>
    public void Say(FloatingWord word) => Battle?.Screen?.ShowDamageTextFont(word.TextKey, hitPos.Position, word.Size, word.Color);

    private bool Roll(StatType chance) =>
        World.Random.Chance(Math.Min(chance.GetMaxStatValue(), stats.GetStat(chance).ToFloat()));

    private bool Refuse(FloatingWord word)
    {
        Say(word);
        return false;
    }

    private FloatingWord? FindImmunity(DamageInfo damage)
    {
        if (isInvincible >= 1)
            return FloatingWord.Invincible;
        if (damage.isWeaponAttack && stats.GetStat(StatType.ImmunePhysics) > 0)
            return FloatingWord.PhysicalImmunity;
        if (damage.attribute == SkillAttribute.None)
            return null;
        if (stats.GetStat(StatType.ImmuneElementals) > 0)
            return FloatingWord.ElementalImmunity;
        return CheckAttributeResistIsImmune(damage)
            ? FloatingWord.ElementalImmunity with { Color = damage.attribute.GetColor() }
            : null;
    }

    private void Parry(DamageInfo damage)
    {
        damage.origin_damage *= ParriedShare;
        damage.damage *= ParriedShare;
        Say(FloatingWord.Parried);
        GetSkillController(SkillName.Sword_RuneSkill)?.Activate_PassiveEffect();
    }

    private bool ProcessDamage(DamageInfo damage)
    {
        var battle = Battle!;
        if (battle.battleContents == BattleContents.IdleStage)
        {
            if (battle.player == this)
                return false;
            damage.damage = damage.origin_damage = BigNumber.Max(damage.damage, stats.GetStat(StatType.Hp) * IdleHitShare);
            damage.isTrueDamage = true;
        }
        var hit = damage.Clone();
        var left = hit.damage = CalculateFinalDamage(hit);
        Report(hit);
        if (battle.isRecordingMode)
            left = BigNumber.Min(left, stats.GetStat(StatType.Hp) * RecordedHitShare);
        if (hit.attacker.stats.GetStat(StatType.Shield_Penetration_Ratio) is var penetration && penetration > 0)
        {
            var passing = left * penetration;
            left = BigNumber.Max(left - passing, 0);
            if (!TakeHitPoints(passing, hit))
                return false;
            if (isDead || left <= 0)
                return true;
        }
        ActivateDamagedPassives(hit);
        if (isDead)
            return false;
        if (stats.hitBlockCount > 0)
        {
            stats.SetHitBlock(-1, true);
            return true;
        }
        left = SpendShields(left);
        return left <= 0 || TakeHitPoints(left, hit);
    }

    private void Report(DamageInfo hit)
    {
        if (hit.attacker is Player hero && hero == Battle!.player)
            hero.skillDamageMeter.AddDamage(SkillNameCache.Get(hit.skillName), hit.damage);
        if (Battle?.Screen is not null)
            DamageAccumulator.Instance.AccumulateDisplay(hit, this);
        if (!hit.isDotAttack)
            ShowFxHit();
    }

    /// <summary>What the shields don't hold; those with the least time left are spent first.</summary>
    private BigNumber SpendShields(BigNumber damage)
    {
        while (stats.shields.Count > 0)
        {
            stats.totalShield -= damage;
            var shield = stats.shields[0];
            if (shield.amount > damage)
            {
                shield.amount -= damage;
                return 0;
            }
            damage = BigNumber.Max(damage - shield.amount, 0);
            stats.RemoveShield(shield);
        }
        return damage;
    }

    /// <summary>False when a revival saves the fighter.</summary>
    private bool TakeHitPoints(BigNumber damage, DamageInfo hit)
    {
        stats.currentHP -= damage;
        if (stats.currentHP <= 0)
            return Survive(hit);
        if (Battle!.player == this)
            Battle.Screen?.SetDamagedVignette();
        if (type is CharacterType.Monster_Normal or CharacterType.Monster_Minion
            && hit.attacker.stats.GetStat(StatType.Execution) is var execution && execution > 0
            && !Battle.isInfinityHP && stats.currentHP <= stats.GetStat(StatType.Hp) * execution)
            Dead(hit.attacker, hit, true);
        return true;
    }

    private bool Survive(DamageInfo hit)
    {
        if (GetSkillController(SkillName.UnDying) is { } undying)
        {
            undying.Activate_PassiveEffect(hit.attacker, hit);
            stats.currentHP = 1;
        }
        else if (reviveSkills.Count > 0)
        {
            UseReviveSkill();
            return false;
        }
        else if (Battle!.isInfinityHP || ExistBuff(SkillEffectName.Buff_UnDying))
        {
            stats.currentHP = 1;
        }
        else
        {
            Dead(hit.attacker, hit, true);
        }
        return true;
    }

    /// <summary>
    /// A hero's packet sets off the "once" reactions only when it first lands on a fighter; from then on its hits count
    /// as repeated. Monsters and opponents set them off with every hit.
    /// </summary>
    private void ActivateDamagedPassives(DamageInfo hit)
    {
        if (!hit.isSkillEffectActivate || SkillManager is not { } skills)
            return;
        var attacker = hit.attacker;
        if (attacker.type != CharacterType.Player || hit.wasFirstHit)
        {
            skills.Activate_Hit_ownSkills_Once(attacker, this, hit);
            skills.Activate_Damaged_ownSkills_Once(this, hit);
            if (weaponSkill.Exists() && weaponSkill.CheckCounterAttack())
            {
                CounterAttack(attacker);
                GetSkillController(SkillName.MechanicalCounter)?.Activate_PassiveEffect(this, hit);
                GetSkillController(SkillName.EQ_HitCounterAttack_Recovery)?.Activate_PassiveEffect();
            }
            hitSkillList.Add(hit.uniqueID);
        }
        skills.Activate_Hit_ownSkills_Multiple(this, hit);
        skills.Activate_Damaged_ownSkills_Multiple(this, hit);
    }
}
