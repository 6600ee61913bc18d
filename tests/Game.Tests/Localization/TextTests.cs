using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Quorvane.Tests.Startup;

namespace Quorvane.Tests.Localization;

public partial class TextTests
{
    private static readonly JsonLoadSettings Strict = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };

    [Fact]
    public void Every_key_is_unique_and_its_placeholders_count_from_zero()
    {
        using var session = new Session(new World());
        var texts = TextsOf(LanguageCode.En).ToList();

        Assert.Distinct(texts.Select(text => text.Name));
        // Skills fill in as many stats as their rows have.
        Assert.All(texts.Where(text => !text.Name.StartsWith("skill_")), static text =>
        {
            var values = Placeholder().Matches((string)text.Value!).Select(static match => int.Parse(match.Groups[1].Value)).Distinct().Order().ToList();
            Assert.Equal(Enumerable.Range(0, values.Count), values);
        });
    }

    /// <summary>Missing texts fall back to English, so nobody would notice.</summary>
    [Theory]
    [MemberData(nameof(Translations))]
    public void Every_language_has_every_text(LanguageCode language)
    {
        using var session = new Session(new World());
        Assert.Equal(Keys(LanguageCode.En).Order(StringComparer.Ordinal), Keys(language).Order(StringComparer.Ordinal));
        Assert.All(SampleNews.All, news => Assert.NotEqual(news.Text!.TextIn(LanguageCode.En), news.Text.TextIn(language)));
        Assert.NotEmpty(DataLoader.DataLoad<string>($"FilterData/chat_filter_{language}"));

        static IEnumerable<string> Keys(LanguageCode language) => TextsOf(language).Select(static text => text.Name);
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void Translations_keep_placeholders_and_markup(LanguageCode language)
    {
        using var session = new Session(new World());
        var english = TextsOf(LanguageCode.En).ToDictionary(text => text.Name, text => Marks((string)text.Value!));
        Assert.All(TextsOf(language), text => Assert.Equal(english[text.Name], Marks((string)text.Value!)));

        // Whether a value needs its sign depends on the words around it.
        static IEnumerable<string> Marks(string text) =>
            Mark().Matches(text.Replace(":+}", "}")).Select(match => match.Value).Order(StringComparer.Ordinal);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void No_two_skills_share_a_name(LanguageCode language)
    {
        using var session = new Session(new World());
        Assert.Distinct(TextsOf(language).Where(static text => text.Name.StartsWith("skill_") && !text.Name.StartsWith("skill_desc_"))
            .Select(static text => ((string)text.Value!).ToLowerInvariant()));
    }

    [Theory]
    [MemberData(nameof(Translations))]
    public void Stats_that_differ_in_English_differ_everywhere(LanguageCode language)
    {
        using var session = new Session(new World());
        var english = Stats(LanguageCode.En).ToDictionary(static stat => stat.Name, static stat => (string)stat.Value!);
        Assert.All(Stats(language).GroupBy(static stat => (string)stat.Value!, stat => english[stat.Name].TrimEnd('s')),
            static name => Assert.Single(name.Distinct()));

        static IEnumerable<JProperty> Stats(LanguageCode language) => TextsOf(language).Where(static text => text.Name.StartsWith("stat_"));
    }

    /// <summary>Stories, characters and battle calls may be informal. Only servers may be "crowded".</summary>
    [Theory]
    [InlineData(LanguageCode.Kr, @"(?<!니)다\.|(?<![세까])요\.|죠\.|당신")]
    [InlineData(LanguageCode.Ja, @"(?<!です|ます|ました|でした|ください|ましょう|でしょう)(?<=[うくぐすつぬぶむるただい])。|(?<!サーバーは)満員|君")]
    public void The_game_is_polite(LanguageCode language, string rude)
    {
        using var session = new Session(new World());
        Assert.All(TextsOf(language).Where(static text => !Story().IsMatch(text.Name)), text => Assert.DoesNotMatch(rude, (string)text.Value!));
    }

    [Fact]
    public void Korean_particles_after_a_placeholder_have_both_forms()
    {
        using var session = new Session(new World());
        Assert.All(Resources.ReadTexts("Lang/kr"), static family => Assert.DoesNotMatch(@"\{\d[^}]*\}(<[^>]+>|”)*([을를이가은는과와]|으?로)(?![가-힣(])", family));
    }

    [Fact]
    public void English_is_British()
    {
        using var session = new Session(new World());
        Assert.All(Resources.ReadTexts("Lang/en"), static family => Assert.DoesNotMatch(American(), Mark().Replace(family, "")));
    }

    /// <summary>The game needs none, so the player would look in the wrong place.</summary>
    [Fact]
    public void No_text_blames_a_network()
    {
        using var session = new Session(new World());
        Assert.All(TextsOf(LanguageCode.En), static text => Assert.DoesNotMatch("(?i)network|internet|connection|online", (string)text.Value!));
    }

    [Fact]
    public void French_punctuation_never_begins_a_line()
    {
        using var session = new Session(new World());
        Assert.All(Resources.ReadTexts("Lang/fr").Append(Resources.ReadText("Data/News")!), static family => Assert.DoesNotMatch("« | [!?;:»]", family));
    }

    [Theory]
    [InlineData("zhs")]
    [InlineData("zht")]
    public void Chinese_has_its_own_punctuation(string language)
    {
        using var session = new Session(new World());
        Assert.All(Resources.ReadTexts("Lang/" + language), static family => Assert.DoesNotMatch(NarrowMark(), family));
    }

    [Fact]
    public void Traditional_Chinese_is_that_of_Taiwan()
    {
        using var session = new Session(new World());
        Assert.All(Resources.ReadTexts("Lang/zht"), static family => Assert.DoesNotMatch(Mainland(), family));
    }

    private static IEnumerable<JProperty> TextsOf(LanguageCode language) =>
        Resources.ReadTexts("Lang/" + language.ToString().ToLowerInvariant()).SelectMany(static family => JObject.Parse(family, Strict).Properties());

    public static IEnumerable<object[]> Languages => Enum.GetValues<LanguageCode>().Select(static language => new object[] { language });

    public static IEnumerable<object[]> Translations => Enum.GetValues<LanguageCode>().Except([LanguageCode.En]).Select(language => new object[] { language });

    [GeneratedRegex(@"\{\d[^}]*\}|<[^>]+>|\[@\w+\]")]
    private static partial Regex Mark();

    [GeneratedRegex("^((artifact|Equipments|relic|statue)_desc|minigame_dice_line|main_player_talking|main_tutorial_.*(dialogue|makeequipstone))_")]
    private static partial Regex Story();

    /// <summary>In texts, not in their keys.</summary>
    [GeneratedRegex(@": "".*\b(armor|center|color|defense|favorite|gray|honor|judgment|learned|specter)", RegexOptions.IgnoreCase)]
    private static partial Regex American();

    /// <summary>Punctuation of other scripts beside a Han character.</summary>
    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}([,!?:;()]|\\"")|([,!?:;()]|\\"")\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex NarrowMark();

    /// <summary>Leftovers of a conversion from simplified Chinese: wrong characters and mainland words.</summary>
    [GeneratedRegex("沈|准|竪|游|余|愈|松(?!片)|[每本上]周|周[日末]|重復|一髮|疼|[那這哪]兒|設備|網絡|登錄|聯繫|字符|幾率|地牢|精英")]
    private static partial Regex Mainland();

    [GeneratedRegex(@"\{(\d)")]
    private static partial Regex Placeholder();
}
