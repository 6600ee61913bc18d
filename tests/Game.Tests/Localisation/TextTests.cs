using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Localisation;

public partial class TextTests
{
    /// <summary>Their texts come with their features.</summary>
    private static readonly string[] _comingFamilies =
        ["skill", "minigame", "rune", "relic", "statue", "portrait", "chapter"];

    private static readonly JsonLoadSettings _strict = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };

    [Fact]
    public void Every_key_has_one_text_that_uses_all_its_arguments()
    {
        using var session = new Session(new World());
        var texts = Resources.ReadTexts("Lang/en").SelectMany(family => JObject.Parse(family, _strict).Properties()).ToList();
        var arguments = typeof(LanguageKey).GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(member => member is PropertyInfo or MethodInfo { IsSpecialName: false })
            .ToDictionary(member => member.Name, member => member is MethodInfo method ? method.GetParameters().Length : 0);

        Assert.Distinct(texts.Select(text => text.Name));
        Assert.DoesNotContain(arguments.Keys.Except(texts.Select(text => text.Name)), key => !_comingFamilies.Contains(key.Split('_')[0]));
        // Skills fill in as many stats as their rows have.
        Assert.All(texts.Where(text => !text.Name.StartsWith("skill_")), text => Assert.Equal(
            Enumerable.Range(0, arguments[text.Name]),
            Placeholder().Matches((string)text.Value!).Select(match => int.Parse(match.Groups[1].Value)).Distinct().Order()));
    }

    [GeneratedRegex(@"\{(\d)")]
    private static partial Regex Placeholder();
}
