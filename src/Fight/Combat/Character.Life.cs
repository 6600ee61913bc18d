using SkiaSharp;

namespace Quorvane.Combat;

// Healing, revival and death.
public partial class Character
{
    private const float PvpHealShare = 0.1f;
    private const float LifeOrbShare = 0.1f;
    private const float RegenInterval = 3;

    /// <summary>Revivals left, next one first.</summary>
    public readonly List<Revival> Revivals = [];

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
        battle.Screen?.ShowDamageText(heal.GetUnitString(0), BodyPosition, 1, new SKColor(0, 255, 0));
        foreach (var skill in SkillsOfType<IHealed>())
            skill.Healed(overflow);
        if (!showFx)
            return;
        ShowSkillEffect("Heal");
        battle.Sound?.PlaySound(SFXType.Immune, true);
    }

    public void GetLifeOrb() => Heal(Stats.GetStat(StatType.Hp) * LifeOrbShare, true);

    /// <summary>Starts healing every few seconds by the fighter's recovery stat.</summary>
    public void StartHpRegen()
    {
        _regeneration?.Stop();
        _regeneration = StartRoutine(HpRegeneration());
    }

    /// <summary>Kills the fighter; <paramref name="isReward"/> says whether it earns a reward.</summary>
    public virtual void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        DamageAccumulator.Instance.FlushTarget(this);
        IsDead = true;
        if (!CheckIsFixedObject() && attacker is not null && damageInfo is not null)
        {
            foreach (var skill in attacker.SkillsOfType<IKills>())
                skill.Killed(this, damageInfo);
        }
        ResetSkillEffects(true);
        foreach (var effect in _followingEffects.Values)
            HideEffect(effect);
    }

    public void AddRevival(Revival skill)
    {
        Revivals.Add(skill);
        ShowReviveMark(true);
    }

    /// <summary>Revives a dead fighter; the caller sets its hit points.</summary>
    public void ReviveState()
    {
        IsDead = false;
        ResetSkillEffects(false);
        ShowReviveMark(Revivals.Count > 0);
        ResetBody();
    }

    private void UseRevival()
    {
        var skill = Revivals[0];
        Revivals.RemoveAt(0);
        skill.ReviveOwner();
        ShowWord(FloatingWord.Revived);
        ShowSkillEffect("Revive");
        Battle?.Sound?.PlaySound(SFXType.UI_Success);
        KnockbackAllEnemies(1, true);
        ShowReviveMark(Revivals.Count > 0);
    }

    private void ShowReviveMark(bool isShown)
    {
        if (isShown)
            _reviveMark = ShowSkillEffect("Revive_Mark", attachPoint: AttachPoint.Body);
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
