using SkiaSharp;

namespace Quorvane.Combat;

// Healing, revival and death.
public partial class Character
{
    private const float PvpHealShare = 0.1f;
    private const float LifeOrbShare = 0.1f;
    private const float RegenInterval = 3;

    /// <summary>One entry for each revival left, the next one first.</summary>
    public readonly List<SkillName> ReviveSkills = [];

    private SceneObject? _reviveMark;
    private Routine? _regeneration;

    public void Heal(BigNumber heal, bool showFx)
    {
        if (IsDead || Battle is not { IsBattleEnd: false } battle)
            return;
        if (battle.BattleContents == BattleContents.PVP)
            heal *= PvpHealShare;
        heal = BigNumber.Max(1, heal * (1 + Stats.GetStat(StatType.Heal_EffectIncrease)));
        var overflow = Stats.CurrentHp + heal - Stats.GetStat(StatType.Hp);
        Stats.CurrentHp += heal;
        battle.Screen?.ShowDamageText(heal.GetUnitString(0), HitPos.Position, 1, new SKColor(0, 255, 0));
        (GetSkillController(SkillName.Overheal) as IOverhealReceiver)?.GetShield(overflow);
        GetSkillController(SkillName.RecoveryRecoil)?.ActivatePassiveEffect();
        GetSkillController(SkillName.BloodBurst)?.ActivatePassiveEffect(this);
        GetSkillController(SkillName.VitalitySurge)?.ActivatePassiveEffect(this);
        if (!showFx)
            return;
        ShowSkillEffect("Heal");
        battle.Sound?.PlaySound(SFXType.Immune, true);
    }

    public void GetLifeOrb() => Heal(Stats.GetStat(StatType.Hp) * LifeOrbShare, true);

    /// <summary>Heals from now on every few seconds by the fighter's recovery stat.</summary>
    public void StartHpRegen()
    {
        _regeneration?.Stop();
        _regeneration = StartRoutine(HpRegeneration());
    }

    /// <summary>Ends the fighter's life; <paramref name="isReward"/> says whether the kill pays.</summary>
    public virtual void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        DamageAccumulator.Instance.FlushTarget(this);
        IsDead = true;
        if (!CheckIsFixedObject() && attacker is not null && damageInfo is not null)
            SkillManager?.ActivateDeadOwnSkills(attacker, this, damageInfo);
        ResetSkillEffects(true);
    }

    /// <summary>Gives revivals that a skill of the fighter will carry out.</summary>
    public void AddReviveSkill(SkillName skill, int reviveCount)
    {
        for (var i = 0; i < reviveCount; i++)
        {
            ReviveSkills.Add(skill);
            GetSkillController(skill)?.SetEffectSkill(SkillEffectType.Effect, SkillEffectName.Effect_Revive, this, 1, true);
        }
        ShowReviveMark(ReviveSkills.Count > 0);
    }

    public void UseReviveSkill()
    {
        if (ReviveSkills.Count == 0)
            return;
        var skill = ReviveSkills[0];
        var controller = GetSkillController(skill);
        controller?.ActivatePassiveEffect(this);
        ShowReviveEffect();
        if (EffectList.Find(effect => effect.Skill == skill) is { } mark)
        {
            mark.MinusCount();
            if (mark.Count < 1)
                End(EffectList, mark);
        }
        ReviveSkills.Remove(skill);
        KnockbackAllEnemies(1, true);
        ShowReviveMark(ReviveSkills.Count > 0);
    }

    /// <summary>Brings a dead fighter back; its hit points are the caller's matter.</summary>
    public void ReviveState()
    {
        IsDead = false;
        ResetSkillEffects(false);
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
            _reviveMark = ShowSkillEffect("Revive_Mark", pos: BodyPlace.Body);
        else
            HideEffect(_reviveMark);
    }

    private IEnumerator<Wait> HpRegeneration()
    {
        while (true)
        {
            while (IsDead || !IsInit)
                yield return Wait.Frame;
            var recovered = Stats.GetStat(StatType.Hp) * Stats.GetStat(StatType.HpRecovery_Flat);
            if (recovered > 0)
                Heal(recovered, true);
            yield return Wait.Seconds(RegenInterval);
            yield return Wait.Frame;
        }
    }
}
