using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Quorvane.Tests.Localisation;

public partial class TextTests
{
    /// <summary>More of these have a key than the tables have rows.</summary>
    private static readonly string[] Families = ["skill", "chapter", "portrait"];

    private static readonly JsonLoadSettings Strict = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };

    [Fact]
    public void Every_key_has_one_text_that_uses_all_its_arguments()
    {
        using var session = new Session(new World());
        var texts = Resources.ReadTexts("Lang/en").SelectMany(family => JObject.Parse(family, Strict).Properties()).ToList();
        var arguments = typeof(LanguageKey).GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(member => member is PropertyInfo or MethodInfo { IsSpecialName: false })
            .ToDictionary(member => member.Name, member => member is MethodInfo method ? method.GetParameters().Length : 0);

        Assert.Distinct(texts.Select(text => text.Name));
        Assert.DoesNotContain(arguments.Keys.Except(texts.Select(text => text.Name)), key => !Families.Contains(key.Split('_')[0]));
        // Skills fill in as many stats as their rows have.
        Assert.All(texts.Where(text => !text.Name.StartsWith("skill_")), text => Assert.Equal(
            Enumerable.Range(0, arguments[text.Name]),
            Placeholder().Matches((string)text.Value!).Select(match => int.Parse(match.Groups[1].Value)).Distinct().Order()));
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void Translations_keep_arguments_and_marks(LanguageCode language)
    {
        using var session = new Session(new World());
        var english = Read(LanguageCode.En).ToDictionary(text => text.Name, text => Marks((string)text.Value!));
        Assert.All(Read(language), text => Assert.Equal(english[text.Name], Marks((string)text.Value!)));

        static IEnumerable<JProperty> Read(LanguageCode language) =>
            Resources.ReadTexts("Lang/" + language.ToString().ToLowerInvariant()).SelectMany(family => JObject.Parse(family, Strict).Properties());

        // Whether a value needs its sign depends on the words around it.
        static IEnumerable<string> Marks(string text) =>
            Mark().Matches(text.Replace(":+}", "}")).Select(match => match.Value).Order(StringComparer.Ordinal);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void No_two_skills_share_a_name(LanguageCode language)
    {
        using var session = new Session(new World());
        Assert.Distinct(Resources.ReadTexts("Lang/" + language.ToString().ToLowerInvariant()).SelectMany(family => JObject.Parse(family, Strict).Properties())
            .Where(static text => text.Name.StartsWith("skill_") && !text.Name.StartsWith("skill_desc_")).Select(static text => ((string)text.Value!).ToLowerInvariant()));
    }

    public static IEnumerable<object[]> Languages => Enum.GetValues<LanguageCode>().Select(static language => new object[] { language });

    public static IEnumerable<object[]> Translations => Enum.GetValues<LanguageCode>().Except([LanguageCode.En]).Select(language => new object[] { language });

    [GeneratedRegex(@"\{\d[^}]*\}|<[^>]+>")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\{(\d)")]
    private static partial Regex Placeholder();
}
