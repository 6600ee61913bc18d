using SkiaSharp;

namespace Quorvane.Combat;

// Healing, revival and death.
public partial class Character
{
    private const float PvpHealShare = 0.1f;
    private const float LifeOrbShare = 0.1f;
    private const float RegenInterval = 3;

    /// <summary>One entry for each revival left, the next one first.</summary>
    public readonly List<SkillName> reviveSkills = [];

    private SceneObject? _reviveMark;
    private Routine? _regeneration;

    public void Heal(BigNumber heal, bool showFx)
    {
        if (isDead || Battle is not { isBattleEnd: false } battle)
            return;
        if (battle.battleContents == BattleContents.PVP)
            heal *= PvpHealShare;
        heal = BigNumber.Max(1, heal * (1 + stats.GetStat(StatType.Heal_EffectIncrease)));
        var overflow = stats.currentHP + heal - stats.GetStat(StatType.Hp);
        stats.currentHP += heal;
        battle.Screen?.ShowDamageText(heal.GetUnitString(0), hitPos.Position, 1, new SKColor(0, 255, 0));
        (GetSkillController(SkillName.Overheal) as IOverhealReceiver)?.GetShield(overflow);
        GetSkillController(SkillName.RecoveryRecoil)?.Activate_PassiveEffect();
        GetSkillController(SkillName.BloodBurst)?.Activate_PassiveEffect(this);
        GetSkillController(SkillName.VitalitySurge)?.Activate_PassiveEffect(this);
        if (!showFx)
            return;
        ShowSkillEffect("Heal");
        battle.Sound?.PlaySound(SFXType.Immune, true);
    }

    public void GetLifeOrb() => Heal(stats.GetStat(StatType.Hp) * LifeOrbShare, true);

    /// <summary>Heals from now on every few seconds by the fighter's recovery stat.</summary>
    public void StartHpRegen()
    {
        _regeneration?.Stop();
        _regeneration = StartRoutine(HPRegeneration());
    }

    /// <summary>Ends the fighter's life; <paramref name="isReward"/> says whether the kill pays.</summary>
    public virtual void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (isDead)
            return;
        DamageAccumulator.Instance.FlushTarget(this);
        isDead = true;
        if (!CheckIsFixedObject() && attacker is not null && damageInfo is not null)
            SkillManager?.Activate_Dead_ownSkills(attacker, this, damageInfo);
        _ResetSkillEffects(true);
    }

    /// <summary>Gives revivals that a skill of the fighter will carry out.</summary>
    public void AddReviveSkill(SkillName skill, int reviveCount)
    {
        for (var i = 0; i < reviveCount; i++)
        {
            reviveSkills.Add(skill);
            GetSkillController(skill)?.SetEffectSkill(SkillEffectType.Effect, SkillEffectName.Effect_Revive, this, 1, true);
        }
        ShowReviveMark(reviveSkills.Count > 0);
    }

    public void UseReviveSkill()
    {
        if (reviveSkills.Count == 0)
            return;
        var skill = reviveSkills[0];
        var controller = GetSkillController(skill);
        controller?.Activate_PassiveEffect(this);
        ShowReviveEffect();
        if (effectList.Find(effect => effect.skill == skill) is { } mark)
        {
            mark.MinusCount();
            if (mark.count < 1)
                End(effectList, mark);
        }
        reviveSkills.Remove(skill);
        KnockbackAllEnemies(1, true);
        ShowReviveMark(reviveSkills.Count > 0);
    }

    /// <summary>Brings a dead fighter back; its hit points are the caller's matter.</summary>
    public void ReviveState()
    {
        isDead = false;
        _ResetSkillEffects(false);
        ResetBody();
    }

    private void ShowReviveEffect()
    {
        Say(FloatingWord.Revived);
        ShowSkillEffect("Revive");
        Battle?.Sound?.PlaySound(SFXType.UI_Success);
    }

    private void ShowReviveMark(bool isShown)
    {
        if (isShown)
            _reviveMark = ShowSkillEffect("Revive_Mark", pos: body_Type.Body);
        else
            HideEffect(_reviveMark);
    }

    private IEnumerator<Wait> HPRegeneration()
    {
        while (true)
        {
            while (isDead || !isInit)
                yield return Wait.Frame;
            var recovered = stats.GetStat(StatType.Hp) * stats.GetStat(StatType.HpRecovery_Flat);
            if (recovered > 0)
                Heal(recovered, true);
            yield return Wait.Seconds(RegenInterval);
            yield return Wait.Frame;
        }
    }
}
