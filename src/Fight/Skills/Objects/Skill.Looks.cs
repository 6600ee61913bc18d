namespace Quorvane.Skills;

public abstract partial class Skill
{
    /// <summary>Shows the sprite of the hero's weapon.</summary>
    protected void ShowHeldWeapon(string otherwise)
    {
        if (Get<SpriteView>() is not { } picture)
            return;
        var held = (Owner as Player)?.PlayerState.WeaponKey.ToString();
        picture.Sprite = held is not null && ImageUtil.Sprites?.Knows(held) == true ? held : otherwise;
    }
}
