namespace Quorvane.Combat;

/// <summary>Plays where a monster has died or lost a part: its pieces fly apart.</summary>
public sealed class FxMonsterDead : Component
{
    private PuppetView _body = null!;

    /// <summary>Copies the monster's looks.</summary>
    /// <param name="dead">Its body.</param>
    /// <param name="only">Parts lost by a monster that lives on.</param>
    public void SetData(PuppetView dead, PartKind only = default)
    {
        _body = Get<PuppetView>()!;
        (_body.Character, _body.Size, _body.Tint) = (dead.Character, dead.Size, dead.Tint);
        (_body.IsMirrored, _body.IsDetailed, _body.HasRedEyes) = (dead.IsMirrored, dead.IsDetailed, dead.HasRedEyes);
        _body.HiddenParts = only == default ? dead.HiddenParts : ~only;
    }

    protected override void Activated() => _body.Play(Motion.Death);
}
