namespace Quorvane.Progression;

// Skill codex pages arrive as items; they are counted here and never spent.
public sealed partial class CodexManager : IItemHandler
{
    public ItemType ItemType => ItemType.SkillCodex;

    public List<ItemBase> Add(ItemBase item)
    {
        if (item is not SkillItem { Type: ItemType.SkillCodex } page)
            return [];
        var skillKey = page.SkillData is { } skillData ? SkillNameCache.Get(skillData.SkillKey) : page.Key;
        // A page without a collection would be of no use to the player.
        if (!ByComponent.Contains((CollectionType.Skill, skillKey)))
            return [];
        Acquire(skillKey, page.Amount);
        return [page];
    }

    public List<ItemBase> Add(RewardData reward)
    {
        if (reward.ItemType != ItemType.SkillCodex)
            return [];
        if (ConvertToDisplayItem(reward) is not { } page)
        {
            Log.Error("[Codex] Unknown skill page: " + reward.SubType);
            return [];
        }
        Acquire(reward.SubType, page.Amount);
        return [page];
    }

    public void Use(ItemBase item) { }

    public ItemBase? ConvertToDisplayItem(RewardData reward) =>
        reward.ItemType == ItemType.SkillCodex && SkillNameCache.Find(reward.SubType) is var skill and not SkillName.None
            ? new SkillItem(skills.GetSkillRef(skill) ?? new SkillData { SkillKey = skill }, null, reward.Amount.ToBigInteger(), ItemType.SkillCodex)
            : null;

    private void Acquire(string skillKey, BigInteger amount) =>
        AddPoints(CollectionType.Skill, skillKey, Tier.None, (int)BigInteger.Clamp(amount, 1, int.MaxValue));
}
