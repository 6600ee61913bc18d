namespace Quorvane.Skills;

public abstract partial class Skill
{
    /// <summary>Shows the sprite of the hero's weapon.</summary>
    protected void ShowHeldWeapon(string fallbackSprite)
    {
        if (Get<SpriteView>() is not { } visual)
            return;
        var heldWeapon = (Owner as Player)?.PlayerState.WeaponKey.ToString();
        visual.Sprite = heldWeapon is not null && ImageUtil.Sprites?.Contains(heldWeapon) == true ? heldWeapon : fallbackSprite;
    }
}
