namespace Quorvane.Combat;

/// <summary>Plays where a monster has died or lost a part: its pieces fly apart.</summary>
public sealed class FxMonsterDead : Component
{
    private FigureView _body = null!;

    /// <summary>Copies the monster's looks.</summary>
    /// <param name="lostParts">Parts lost by a monster that lives on.</param>
    public void SetData(FigureView deadBody, PartKind lostParts = default)
    {
        _body = Get<FigureView>()!;
        (_body.FigureName, _body.Size, _body.Tint) = (deadBody.FigureName, deadBody.Size, deadBody.Tint);
        (_body.IsMirrored, _body.IsDetailed, _body.HasRedEyes) = (deadBody.IsMirrored, deadBody.IsDetailed, deadBody.HasRedEyes);
        _body.HiddenParts = lostParts == default ? deadBody.HiddenParts : ~lostParts;
    }

    protected override void Activated() => _body.Play(Motion.Death);
}
