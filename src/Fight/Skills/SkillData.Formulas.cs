namespace Quorvane.Skills;

public sealed partial class SkillData
{
    private const float MaxDotGrowthTime = 10;

    /// <summary>The skill's own part of a stat, without what its owner has.</summary>
    public float GetOnlySkillLevelStat(StatType stat, int level, Character? owner)
    {
        if (Stats.Length == 0)
            return 0;
        var skillStat = GetSkillStat(stat);
        var levelStat = skillStat is null ? 0 : EquipmentMultiplier(owner) * skillStat.BaseStat + skillStat.IncreaseAt(level);
        return levelStat + ((owner?.Stats.GetMasterySkillStat(SkillKey, stat) ?? 0) + GetModifierStat(stat, owner));
    }

    public float GetTotalStat(StatType stat, int level, Character? owner) =>
        OwnerStat(stat, owner) + GetOnlySkillLevelStat(stat, level, owner);

    public float GetSkillBaseStat(SkillDataStats? skillStat, float baseStatMultiplier) => (skillStat?.BaseStat ?? 0) * baseStatMultiplier;

    /// <summary>What other skills have added to this one for the rest of the battle.</summary>
    public float GetModifierStat(StatType stat, Character? owner) =>
        owner?.Stats.ModifierStats is { } modifiersBySkill
        && modifiersBySkill.TryGetValue(SkillKey, out var modifiers)
        && modifiers.TryGetValue(stat, out var value)
            ? value
            : 0;

    public BigNumber GetSkillDamage(Character owner, int level, float elapsedTime) =>
        GetSkillDamage(owner, level, owner.Stats.GetStat(StatType.Attack), elapsedTime);

    public BigNumber GetSkillDamage(Character owner, int level, BigNumber baseDamage, float elapsedTime) =>
        BigNumber.Max(BigNumber.One, baseDamage * GetDamageShare(level, owner, elapsedTime));

    /// <summary>The skill's damage as a share of its owner's attack.</summary>
    public float GetDamageShare(int level, Character? owner, float elapsedTime = 0)
    {
        var share = GetTotalStat(StatType.Damage, level, owner) * (GetDamageBonus(level, owner) + 1)
            * (GetTotalStat(StatType.Penetration, level, owner) + 1);
        return HasTag(SkillTag.DOT)
            ? share * (Math.Min(elapsedTime, MaxDotGrowthTime) * OwnerStat(StatType.Sustained_DurationDamage_Mult, owner) + 1)
            : share;
    }

    /// <summary>Seconds between two casts.</summary>
    public float GetSkillCooltime(int level, Character? owner) => SkillCategory switch
    {
        SkillCategory.Ultimate => CooldownFactor(owner) * Cooltime * (1 - GetTotalStat(StatType.Rage_ReduceRequire, level, owner)),
        SkillCategory.Augment or SkillCategory.RelicSkill => Cooltime,
        SkillCategory.Weapon when owner?.FindSkill<HeavyBlow>() is not null => GetHeavyCooldown(owner),
        _ => GetCooldownBySpeed(level, owner),
    };

    /// <summary>Seconds between two heavy blows.</summary>
    public float GetHeavyCooldown(Character? owner) => 2 * CooldownFactor(owner);

    /// <summary>Seconds between two casts if only speed matters.</summary>
    public float GetCooldownBySpeed(int level, Character? owner) =>
        CooldownFactor(owner) * Cooltime / (1 + Math.Clamp(GetCastSpeed(level, owner), -0.95f, 3));

    /// <summary>How much faster than its row the skill is, including bonuses to it alone.</summary>
    public float GetCastSpeed(int level, Character? owner) => GetSharedCastSpeed(level, owner) + GetOnlySkillLevelStat(StatType.All_AttackSpeed, level, owner);

    public float GetSkillDuration(int level, Character? owner) =>
        (Duration + GetTotalStat(StatType.SkillDuration_Flat, level, owner)) * (GetTotalStat(StatType.SkillDuration_Mult, level, owner) + 1);

    /// <summary>Duration of its effects on fighters, which only its own stats and upgrades lengthen.</summary>
    public float GetEffectDuration(int level, Character? owner) =>
        (Duration + GetOnlySkillLevelStat(StatType.SkillDuration_Flat, level, owner))
        * (GetOnlySkillLevelStat(StatType.SkillDuration_Mult, level, owner) + 1);

    /// <summary>Base seconds between two ticks of an area or a lasting effect. Each tick deals the damage of that many seconds.</summary>
    public float GetBaseDamageInterval() => OrOne(GetSkillStat(StatType.DamageInterval)?.BaseStat ?? 0);

    /// <summary>The same, shortened by all bonuses.</summary>
    public float GetSkillDamageInterval(int level, Character? owner) =>
        OrOne(GetTotalStat(StatType.DamageInterval, level, owner) * Math.Max(0.1f, GetTotalStat(StatType.DamageInterval_Mult, level, owner) + 1));

    public float GetSkillSpeed(int level, Character? owner) => Speed * (GetTotalStat(StatType.Projectile_Speed, level, owner) + 1);

    public float GetSkillRange(int level, Character? owner) =>
        (Range + GetTotalStat(StatType.SkillRange, level, owner)) * (GetTotalStat(StatType.SkillRange_Mult, level, owner) + 1);

    public Vector3 GetSkillSize(float size, int level, Character? owner)
    {
        var sizeStat = SkillCategory == SkillCategory.Weapon ? StatType.WeaponSkillSize : StatType.SkillSize;
        return Vector3.One * (size * (GetTotalStat(sizeStat, level, owner) + GetTotalStat(StatType.AllSkillSize, level, owner) + 1));
    }

    /// <summary>Objects of one volley.</summary>
    /// <param name="extraCount">What an upgrade adds; negative to leave it out.</param>
    public int GetSkillCount(int level, Character? owner, int extraCount = 0, float extraShare = 0)
    {
        var count = BaseSkillCount + extraCount + (int)GetTotalStat(StatType.SkillCount_Flat, level, owner);
        var multiplier = extraShare + GetTotalStat(StatType.SkillCount_Mult, level, owner);
        if (ElementStats.Of(SkillAttribute) is { } element)
            count += (int)OwnerStat(element.Count, owner);
        if (HasTag(SkillTag.Projectile) || HasTag(SkillTag.Parabola) || HasTag(SkillTag.Orbit))
        {
            count += (int)GetTotalStat(StatType.Projectile_SkillCount_Flat, level, owner);
            multiplier += GetTotalStat(StatType.Projectile_SkillCount_Mult, level, owner);
        }
        return Math.Max(1, (int)((multiplier + 1) * count));
    }

    public int GetWeaponCount(int level, Character? owner) =>
        (int)Math.Max(1, (GetTotalStat(StatType.WeaponCount_Mult, level, owner) + 1)
            * (BaseSkillCount + (int)GetTotalStat(StatType.WeaponCount_Flat, level, owner)));

    /// <summary>Volleys of one cast.</summary>
    public int GetSkillAttackCount(int level, Character? owner) =>
        (int)Math.Max(1, GetTotalStat(StatType.AttackCount, level, owner) + 1);

    public float GetSkillTriggerChance(int level, Character? owner)
    {
        var weaponBonus = SkillKey.IsWeaponSkill() ? GetTotalStat(StatType.Weapon_TriggerChance_Mult, level, owner) : 0;
        return GetTotalStat(StatType.TriggerChance, level, owner) * (weaponBonus + GetTotalStat(StatType.TriggerChance_Mult, level, owner) + 1);
    }

    public int GetSkillTriggerCount(int level, Character? owner) =>
        (int)(GetTotalStat(StatType.TriggerCount, level, owner) * (GetTotalStat(StatType.TriggerCount_Mult, level, owner) + 1));

    public float GetSkillPierceChance(int level, Character? owner) =>
        GetProjectileStat(StatType.Projectile_PierceChance, StatType.Weapon_PierceChance, level, owner);

    public float GetSkillRicochetChance(int level, Character? owner) =>
        GetProjectileStat(StatType.Projectile_RicochetChance, StatType.Weapon_RicochetChance, level, owner);

    public int GetSkillPierceCount(int level, Character? owner) =>
        (int)GetProjectileStat(StatType.Projectile_PierceCount, StatType.Weapon_PierceCount, level, owner);

    public int GetSkillRicochetCount(int level, Character? owner) =>
        (int)GetProjectileStat(StatType.Projectile_RicochetCount, StatType.Weapon_RicochetCount, level, owner);

    private static float OwnerStat(StatType stat, Character? owner) => owner?.Stats.GetStat(stat).ToFloat() ?? 0;

    private float EquipmentMultiplier(Character? owner) => owner is Player hero ? hero.GetEquipStoneValue(SkillKey) : 1;

    private float GetProjectileStat(StatType projectileStat, StatType weaponStat, int level, Character? owner) =>
        GetTotalStat(projectileStat, level, owner) + (IsWeaponLine ? GetTotalStat(weaponStat, level, owner) : 0);

    /// <summary>The sum of all damage bonuses to the skill, as a share.</summary>
    public float GetDamageBonus(int level, Character? owner)
    {
        var bonus = GetTotalStat(IsWeaponLine ? StatType.Weapon_Damage_Mult : StatType.Skill_Damage_Mult, level, owner)
            + GetTotalStat(StatType.Damage_Mult, level, owner);
        if (WeaponStats.Of(SkillKey) is { } weapon)
            bonus += GetTotalStat(weapon.Damage, level, owner);
        if (ElementStats.Of(SkillAttribute) is { } element)
            bonus += GetTotalStat(element.Damage, level, owner);
        if (SkillCategory == SkillCategory.Ultimate && !IsWeaponLine)
            bonus += GetTotalStat(StatType.Ult_DamageUp, level, owner);
        return bonus;
    }

    private float CooldownFactor(Character? owner)
    {
        var (isWeapon, isPvp) = (SkillKey.IsWeaponSkill(), owner?.Battle?.BattleContents == BattleContents.PVP);
        if (!isWeapon && Tier == 0)
            return 1;
        return isPvp ? isWeapon ? 0.6f : 0.8f : 1.3f;
    }

    private float GetSharedCastSpeed(int level, Character? owner)
    {
        if (SkillCategory == SkillCategory.Weapon)
        {
            var weaponSpeed = WeaponStats.Of(SkillKey) is { } stats ? GetTotalStat(stats.Speed, level, owner) : 0;
            return weaponSpeed + GetTotalStat(StatType.Weapon_AttackSpeed, level, owner);
        }
        var elementSpeed = ElementStats.Of(SkillAttribute) is { } elementStats ? GetTotalStat(elementStats.Speed, level, owner) : 0;
        return elementSpeed + GetTotalStat(StatType.Skill_AttackSpeed, level, owner)
            + (owner?.FindSkill<ElementalMaster>()?.GetCooltimeReduce(SkillAttribute) ?? 0);
    }

    private static float OrOne(float interval) => interval > 0 ? interval : 1;
}
