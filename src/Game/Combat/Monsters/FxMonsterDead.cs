namespace Quorvane.Combat;

/// <summary>Stays a moment where a monster has died and lets its parts fly apart.</summary>
public sealed class FxMonsterDead : Component
{
    private PuppetView _body = null!;

    /// <summary>Takes over how the monster looked.</summary>
    public void SetData(PuppetView dead)
    {
        _body = Get<PuppetView>()!;
        (_body.Character, _body.Size, _body.Tint) = (dead.Character, dead.Size, dead.Tint);
        (_body.IsMirrored, _body.IsDetailed, _body.HasRedEyes) = (dead.IsMirrored, dead.IsDetailed, dead.HasRedEyes);
    }

    protected override void Activated() => _body.Trigger("Dead");
}
