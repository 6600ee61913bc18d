namespace Quorvane.Skills;

public abstract partial class Skill
{
    /// <summary>Shows the sprite of the hero's weapon, if that has its own.</summary>
    protected void ShowHeldWeapon()
    {
        if (Owner is Player { PlayerState.WeaponKey: var weapon } && ImageUtil.Sprites?.Contains(weapon.ToString()) == true)
            Get<SpriteView>()?.Sprite = weapon.ToString();
    }
}
