namespace Quorvane.Combat;

// What happens to a hit that lands: calculate it, report it, let skills react, then take it from shields and hit points.
public partial class Character
{
    private const float HitSparkInterval = 0.1f;
    private const float IdleHitShare = 0.35f;

    /// <summary>Share of hit points below which the player is warned.</summary>
    private const float LowHealthShare = 0.25f;

    /// <summary>Seconds until the next spark may show.</summary>
    public float FxHitCooltime;

    /// <summary>Entry point for every hit. True if it landed, even if a shield or block took it.</summary>
    public virtual bool Damaged(DamageInfo hit)
    {
        if (Battle?.IsBattleStop() != false || !IsInit || IsDead || !IsAttackable(hit) || hit.Damage <= 0 || hit.Attacker == this)
            return false;
        return ProcessDamage(CheckParrying() ? Parry(hit) : hit);
    }

    /// <summary>Whether no hit with the same id has landed here before.</summary>
    public bool CheckIsFirstHitSkill(DamageInfo hit) =>
        !_hitsByAttacker.TryGetValue(hit.Attacker, out var hits) || !hits.Contains(hit.UniqueId);

    /// <summary>Floats a short word up from the fighter.</summary>
    public void ShowWord(FloatingWord word) => Battle?.Screen?.ShowDamageTextFont(word.TextKey, BodyPosition, word.Size, word.Color);

    private void RememberHit(DamageInfo hit)
    {
        if (!_hitsByAttacker.TryGetValue(hit.Attacker, out var hits))
            _hitsByAttacker[hit.Attacker] = hits = new HitSkillHistory();
        hits.Add(hit.UniqueId);
    }

    /// <summary>Also drops attackers that are gone, or a hero's list would grow with every battle.</summary>
    private void ForgetHits()
    {
        foreach (var (attacker, hits) in _hitsByAttacker)
        {
            if (attacker.IsAlive())
                hits.Clear();
            else
                _hitsByAttacker.Remove(attacker);
        }
    }

    private bool ProcessDamage(DamageInfo damage)
    {
        var battle = Battle!;
        var hit = damage.Clone();
        if (battle.BattleContents == BattleContents.IdleStage)
        {
            if (battle.Player == this)
                return false;
            hit.Damage = hit.OriginDamage = BigNumber.Max(hit.Damage, Stats.GetStat(StatType.Hp) * IdleHitShare);
            hit.IsTrueDamage = true;
        }
        hit.WasFirstHit = CheckIsFirstHitSkill(hit);
        var remaining = hit.Damage = CalculateFinalDamage(hit);
        Report(hit);
        var piercingShare = Math.Clamp(hit.Attacker.Stat(StatType.Shield_Penetration_Ratio), 0, 1);
        // Skills ignore hits that fully pierce shields.
        if (piercingShare < 1)
        {
            if (hit.IsSkillEffectActivate)
                TriggerSkills(hit);
            if (IsDead)
                return false;
            remaining = remaining * piercingShare + SpendShields(remaining * (1 - piercingShare));
        }
        return remaining <= 0 || ApplyDamage(remaining, hit);
    }

    private void Report(DamageInfo hit)
    {
        if (hit.Attacker is Player hero && hero == Battle!.Player)
            hero.SkillDamageMeter.AddDamage(SkillNameCache.Get(hit.SkillName), hit.Damage);
        if (Battle?.Screen is not null)
            DamageAccumulator.Instance.AccumulateDisplay(hit, this);
        if (!hit.IsDotAttack)
            ShowFxHit();
    }

    /// <summary>Returns the damage left after blocks and shields. Permanent shields are spent first, then those that end soonest.</summary>
    private BigNumber SpendShields(BigNumber damage)
    {
        if (Stats.HitBlockCount > 0)
        {
            Stats.SetHitBlock(-1, true);
            return 0;
        }
        while (Stats.Shields.Count > 0)
        {
            var shield = Stats.Shields[0];
            if (shield.Amount > damage)
            {
                shield.Amount -= damage;
                Stats.CalcTotalShield();
                return 0;
            }
            damage = BigNumber.Max(damage - shield.Amount, 0);
            Stats.RemoveShield(shield);
        }
        return damage;
    }

    /// <summary>False when a revival saves the fighter.</summary>
    private bool ApplyDamage(BigNumber damage, DamageInfo hit)
    {
        var wasAboveLowHealth = Stats.HealthShare >= LowHealthShare;
        Stats.CurrentHp -= damage;
        if (Stats.CurrentHp <= 0)
            return HandleLethalHit(hit);
        if (Battle!.Player == this)
        {
            Battle.Screen?.SetDamagedVignette();
            if (wasAboveLowHealth && Stats.HealthShare < LowHealthShare)
                Battle.Sound?.PlaySound(SFXType.LowHealth);
        }
        if (Type is CharacterType.Monster_Normal or CharacterType.Monster_Minion
            && hit.Attacker.Stats.GetStat(StatType.Execution) is var execution && execution > 0
            && Stats.CurrentHp <= Stats.GetStat(StatType.Hp) * execution)
            Dead(hit.Attacker, hit, true);
        return true;
    }

    private bool HandleLethalHit(DamageInfo hit)
    {
        if (SkillsOfType<IDefiesDeath>() is [var defiant, ..])
        {
            defiant.DefyDeath(hit);
            Stats.CurrentHp = 1;
        }
        else if (Revivals.Count > 0)
        {
            UseRevival();
            return false;
        }
        else if (ExistBuff(SkillEffectName.Buff_UnDying))
        {
            Stats.CurrentHp = 1;
        }
        else
        {
            Dead(hit.Attacker, hit, true);
        }
        return true;
    }

    /// <summary>
    /// A hero's attack triggers <see cref="TriggerAttackSkills"/> only on its first hit on a fighter;
    /// later ones count as repeated. Monsters and opponents trigger it with every hit.
    /// </summary>
    private void TriggerSkills(DamageInfo hit)
    {
        if (hit.Attacker.Type != CharacterType.Player || hit.WasFirstHit)
        {
            TriggerAttackSkills(hit);
            if (WeaponSkill.Exists() && WeaponSkill.CheckCounterAttack())
                CounterAttack(hit);
            RememberHit(hit);
        }
        TriggerHitSkills(hit);
    }

    /// <summary>Lets both sides' skills react to an attack's first hit on this fighter.</summary>
    public void TriggerAttackSkills(DamageInfo hit)
    {
        foreach (var skill in hit.Attacker.SkillsOfType<ILandsAttack>())
            skill.AttackLanded(this, hit);
        foreach (var skill in SkillsOfType<ITakesAttack>())
            skill.AttackTaken(hit);
    }

    /// <summary>The same for any hit.</summary>
    public void TriggerHitSkills(DamageInfo hit)
    {
        foreach (var skill in hit.Attacker.SkillsOfType<ILandsHit>())
            skill.HitLanded(this, hit);
        foreach (var skill in SkillsOfType<ITakesHit>())
            skill.HitTaken(hit);
    }

    private void CounterAttack(DamageInfo hit)
    {
        ShowWord(FloatingWord.Countered);
        WeaponSkill!.CounterAttack(hit.Attacker);
        foreach (var skill in SkillsOfType<ICounters>())
            skill.Countered(hit);
    }
}
