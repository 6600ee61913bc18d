namespace Quorvane.Skills;

/// <summary>Damages enemies; upgrades also let it protect its owner and his allies, and heal him.</summary>
public sealed class Sanctuary_Area : AreaDotSkill
{
    private const float HealInterval = 1;

    private readonly List<Character> _protectedAllies = [];
    private int _frostId;

    protected override SFXType? StartSound => SFXType.Cleanse;

    protected override void Activated()
    {
        base.Activated();
        _frostId = Owner.GetSkillUniqueId();
        FindSkill<Ice_Light>()?.ShowFrost(this);
        if (FindSkill<Sanctuary_2>() is { } healing)
            StartRoutine(HealOwner(healing));
    }

    /// <summary>When the area ends, everyone still inside loses its protection.</summary>
    protected override void Deactivated()
    {
        foreach (var fighter in _protectedAllies)
            FindSkill<Sanctuary_1>()?.Unprotect(fighter);
        _protectedAllies.Clear();
        base.Deactivated();
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (FindSkill<Sanctuary_1>() is not { } protection || Owner.Battle is not { } battle)
            return;
        foreach (var ally in Owner.Opponents == battle.PlayerAllies ? battle.Enemies : battle.PlayerAllies)
            UpdateProtection(ally, protection);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        FindSkill<Ice_Light>()?.StrikeWithFrost(enemy, ElapsedTime, _frostId);
    }

    private void UpdateProtection(Character ally, Sanctuary_1 protection)
    {
        var isInside = !ally.IsDead && IsInside(ally);
        if (isInside == _protectedAllies.Contains(ally))
            return;
        if (isInside)
        {
            protection.Protect(ally);
            _protectedAllies.Add(ally);
        }
        else
        {
            protection.Unprotect(ally);
            _protectedAllies.Remove(ally);
        }
    }

    private IEnumerator<Wait> HealOwner(Sanctuary_2 healing)
    {
        while (Duration > 0)
        {
            if (IsInside(Owner))
                Owner.Heal(Owner.Stats.LostHp * healing.Value, true);
            yield return Wait.Seconds(HealInterval);
        }
    }

    private bool IsInside(Character fighter) => Flat.Distance(fighter.Position, Object.Position) < Object.Scale.X;
}
