namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>A skill that a piece of gear teaches.</summary>
/// <param name="Weapon">The weapon it needs; none for any.</param>
/// <param name="Before">What the piece teaches before it.</param>
internal sealed record Gift(SkillName Skill, SkillName Weapon, SkillName[] Before)
{
    public static List<Gift> FindAll()
    {
        var gifts = new List<Gift>();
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
            gifts.AddRange(skills.Select((skill, place) => new Gift(skill, weapon, skills[..place])));
        }
        return gifts;
    }
}
