/*
 * Switches off flying skill objects of the other side on contact; SetOwner must come first, since
 * the owner decides which layer is hostile.
 */
using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Ends what opponents shoot at it. Areas and auras pass.</summary>
public sealed class SkillBlocker : Component
{
    private Character _owner = null!;

    public void SetOwner(Character owner) => _owner = owner;

    protected override void ContactEnter(Collider other)
    {
        var blocked = _owner.Type == CharacterType.Player ? BattleLayers.EnemySkill : BattleLayers.Skill;
        // Speed tells shots from areas: what stands still passes.
        if (other.Object.Layer == blocked && other.Object.Get<Skill>() is { Speed: > 0 } skill && skill.Owner != _owner)
            skill.InactiveSkillObject(true);
    }
}
