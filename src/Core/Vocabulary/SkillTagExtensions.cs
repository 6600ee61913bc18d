namespace Quorvane.Core;

public static class SkillTagExtensions
{
    public static string GetSkillTagName(this SkillTag tag) => Lang.GetStringFromKey($"skilltag_{tag}");
}
