namespace Quorvane.Combat;

/// <summary>Lifts the picture beside it with its hero's body, and hides it while he is down. The object itself stays, because skills start there.</summary>
internal sealed class CompanionPicture(Player hero) : Component
{
    private SpriteView _picture = null!;
    private Vector3 _offset;

    protected override void Wake()
    {
        _picture = Get<SpriteView>()!;
        _offset = _picture.Offset;
    }

    protected override void LateStep()
    {
        _picture.Enabled = !hero.IsDead;
        _picture.Offset = _offset + new Vector3(0, hero.Altitude / Object.Scale.Y, 0);
    }
}
