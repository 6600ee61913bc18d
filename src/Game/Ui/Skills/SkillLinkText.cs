using System.Text.RegularExpressions;

namespace Quorvane.Ui;

/// <summary>Turns tags such as [@Burn] in descriptions into links that show the skill's name in its element's color.</summary>
public static partial class SkillLinkText
{
    public static string GetText(string rawText) => SkillTag().Replace(rawText, CreateLink);

    /// <summary>Makes a clicked link explain its skill, beside the text or the given node, with the same fighter's numbers as the text.</summary>
    public static Label ExplainingLinks(this Label text, Func<Node>? anchor = null, Func<Character?>? reader = null)
    {
        text.LinkClicked = link => UIManager.Instance.Pop<PopupTooltip>(tooltip => tooltip.SetItem(
            new SkillItem(Main.Instance.Get<SkillManager>().GetSkillRef(SkillNameCache.Find(link)), reader?.Invoke(), 0, ItemType.Skills),
            anchor?.Invoke() ?? text));
        return text;
    }

    private static string CreateLink(Match tag)
    {
        var tagName = tag.Groups[1].Value;
        if (SkillNameCache.Find(tagName) is var skill and not SkillName.None)
            return $"<link=\"{tagName}\">{Colored(skill, $"[{skill.GetSkillName()}]")}</link>";
        Log.Error($"[SkillLinkText] There is no skill {tagName}.");
        return tag.Value;
    }

    private static string Colored(SkillName skill, string text)
    {
        var element = Main.Instance.Get<SkillManager>().GetSkillAttribute(skill);
        return element is SkillAttribute.None ? text : text.Colored(ElementColors.Of(element).Main);
    }

    [GeneratedRegex(@"\[@(\w+)\]")]
    private static partial Regex SkillTag();
}
