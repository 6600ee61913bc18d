namespace Quorvane.Skills;

/// <summary>Makes its parent skill's objects explode, at a multiple of that skill's size.</summary>
public abstract class CollapseBurst(string assetName, float sizeFactor = 1, bool shakesCamera = false) : SkillController
{
    public override ShownValue[] ShownValues => [ShareOf(SkillData.ParentSkill)];

    public void Burst(Vector3 position)
    {
        if (GetParentSkillController() is not { } parent)
            return;
        if (shakesCamera)
            Battle?.Camera?.PlayExplosion();
        Spawn(assetName, position, damage: GetParentDamage())?.LocalScale = parent.GetSkillSize(0) * sizeFactor;
    }
}
