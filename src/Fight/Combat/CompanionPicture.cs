namespace Quorvane.Combat;

/// <summary>Hides the picture beside it while its hero is down. The object itself stays, because skills start there.</summary>
internal sealed class CompanionPicture(Player hero) : Component
{
    private SpriteView _picture = null!;

    protected override void Wake() => _picture = Get<SpriteView>()!;

    protected override void LateStep() => _picture.Enabled = !hero.IsDead;
}
