namespace Quorvane.Skills;

/// <summary>Damages enemies; upgrades also let it protect its owner and his allies, and heal him.</summary>
public sealed class Sanctuary_Area : LastingArea
{
    private const float HealInterval = 1;

    private readonly List<Character> _sheltered = [];
    private int _frostId;

    protected override void Activated()
    {
        base.Activated();
        _frostId = Owner.GetSkillUniqueId();
        Owned<Ice_Light>()?.Follow(this);
        if (Owned<Sanctuary_2>() is { } healing)
            StartRoutine(HealOwner(healing));
        PlaySound(SFXType.Cleanse);
    }

    /// <summary>When the area ends, everyone still inside loses its protection.</summary>
    protected override void Deactivated()
    {
        foreach (var fighter in _sheltered)
            Owned<Sanctuary_1>()?.Expose(fighter);
        _sheltered.Clear();
        base.Deactivated();
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (Owned<Sanctuary_1>() is not { } shelter || Owner.Battle is not { } battle)
            return;
        foreach (var ally in Owner.Opponents == battle.PlayerAllies ? battle.Enemies : battle.PlayerAllies)
            Shelter(ally, shelter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        base.OnHitSuccess(enemy);
        Owned<Ice_Light>()?.StrikeWithFrost(enemy, ElapsedTime, _frostId);
    }

    private void Shelter(Character ally, Sanctuary_1 shelter)
    {
        var isInside = !ally.IsDead && IsInside(ally);
        if (isInside == _sheltered.Contains(ally))
            return;
        if (isInside)
        {
            shelter.Shelter(ally);
            _sheltered.Add(ally);
        }
        else
        {
            shelter.Expose(ally);
            _sheltered.Remove(ally);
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
