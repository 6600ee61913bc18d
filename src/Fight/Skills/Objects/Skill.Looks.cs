using Engine.Graphics;

namespace Quorvane.Skills;

public abstract partial class Skill
{
    private static readonly ParticleStyle[] Sparks = Array.ConvertAll(
        ["Fire", "Ice", "Lightning", "Wind", "Light", "Dark"],
        static element => new ParticleStyle($"burst_{element}")
        {
            Burst = 0,
            Rate = 14,
            Duration = float.PositiveInfinity,
            Lifetime = 0.3f,
            StartSize = 0.3f,
            EndSize = 0.1f,
            HasRandomTurn = true,
        });

    private ParticleView? _sparks;

    /// <summary>Sheds sparks of an element until the flight ends.</summary>
    public void SetAttributeEffect(SkillAttribute att)
    {
        if (att == SkillAttribute.None)
            return;
        _sparks ??= (ParticleView)Object.Add(new ParticleView());
        _sparks.Style = Sparks[(int)att];
        _sparks.Enabled = true;
    }

    /// <summary>Looks like the weapon that the hero holds.</summary>
    protected void ShowHeldWeapon(string otherwise)
    {
        if (Get<SpriteView>() is not { } picture)
            return;
        var held = (Owner as Player)?.PlayerState.WeaponKey.ToString();
        picture.Sprite = held is not null && ImageUtil.Sprites?.Knows(held) == true ? held : otherwise;
    }

    private void RemoveAttributeEffect()
    {
        if (_sparks is not null)
            _sparks.Enabled = false;
    }
}
