using System.Text.RegularExpressions;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Turns tags such as [@Burn] in descriptions into links that show the skill's name in its element's colour.</summary>
public static partial class SkillLinkText
{
    public static string GetText(string rawText) => SkillTag().Replace(rawText, Link);

    private static string Link(Match tag)
    {
        var word = tag.Groups[1].Value;
        if (SkillNameCache.Find(word) is var skill and not SkillName.None)
            return $"<link=\"{word}\">{Colored(skill, $"[{skill.GetSkillName()}]")}</link>";
        BLog.LogWarning($"[SkillLinkText] There is no skill {word}.");
        return tag.Value;
    }

    private static string Colored(SkillName skill, string text)
    {
        var color = Main.Instance.Get<SkillManager>().GetSkillAttribute(skill).GetColorForBrightBG();
        return color == SKColors.White ? text : $"<color=#{color.Red:X2}{color.Green:X2}{color.Blue:X2}>{text}</color>";
    }

    [GeneratedRegex(@"\[@(\w+)\]")]
    private static partial Regex SkillTag();
}
