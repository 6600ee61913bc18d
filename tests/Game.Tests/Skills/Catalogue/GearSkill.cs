namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>A skill that a piece of gear teaches.</summary>
/// <param name="Weapon">The weapon it needs; none for any.</param>
/// <param name="Prerequisites">What the piece teaches before it.</param>
internal sealed record GearSkill(SkillName Skill, SkillName Weapon, SkillName[] Prerequisites)
{
    public static List<GearSkill> FindAll()
    {
        var gearSkills = new List<GearSkill>();
        foreach (var piece in DataLoader.DataLoad<EquipmentData>("Data/Equipments"))
        {
            var weapon = piece.Key.GetEquipmentType() switch
            {
                EquipmentType.Sword => SkillName.Sword,
                EquipmentType.Bow => SkillName.Arrow,
                EquipmentType.Shield => SkillName.Shield,
                EquipmentType.Dagger => SkillName.Dagger,
                _ => SkillName.None,
            };
            SkillName[] skills = [.. piece.TierStats.Select(static tier => tier.SkillName).Where(static skill => skill != SkillName.None)];
            gearSkills.AddRange(skills.Select((skill, index) => new GearSkill(skill, weapon, skills[..index])));
        }
        return gearSkills;
    }
}
