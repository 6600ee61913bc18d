using System.Globalization;

namespace Quorvane.Tests.Localization;

public sealed class LangTests : IDisposable
{
    private readonly Session _session = new(new World());

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Missing_texts_are_marked_and_never_throw()
    {
        Assert.Equal("###Str Table is Empty###", Lang.K.main_confirm);
        Lang.SetLanguage(LanguageCode.En);
        Assert.Equal("### key is null or empty###", Lang.GetStringFromKey(""));
        Assert.Equal("###Str is Empty nowhere###", Lang.GetStringFromKey("nowhere"));
        Assert.False(Lang.TryGetStringFromKey("nowhere", out var none));
        Assert.Null(none);
    }

    [Fact]
    public void The_choice_is_stored_and_subscribers_hear_of_each_change()
    {
        var heard = new List<LanguageCode>();
        using var subscription = Lang.SubscribeLanguage(heard.Add);
        Lang.SetLanguage(LanguageCode.En);
        Lang.SetLanguage(LanguageCode.En);
        Assert.Equal([LanguageCode.Kr, LanguageCode.En], heard);
        Assert.Equal(LanguageCode.En, Lang.GetLanguage());
    }

    [Theory]
    [InlineData("검", "“검”을 검으로 바꿀까요?")]
    [InlineData("활", "“활”을 활로 바꿀까요?")]
    [InlineData("방패", "“방패”를 방패로 바꿀까요?")]
    [InlineData("10", "“10”을 10으로 바꿀까요?")]
    [InlineData("<color=#FFDA50>30%</color>", "“<color=#FFDA50>30%</color>”를 <color=#FFDA50>30%</color>로 바꿀까요?")]
    public void Korean_particles_fit_the_word_before_them(string word, string expected) =>
        Assert.Equal(expected, KoreanParticles.Choose($"“{word}”을(를) {word}(으)로 바꿀까요?"));

    [Theory]
    [InlineData("18%", "an")]
    [InlineData("<color=#FFDA50>84%</color>", "an")]
    [InlineData("15%", "a")]
    [InlineData("180%", "a")]
    public void English_articles_fit_the_number_after_them(string chance, string article)
    {
        Lang.SetLanguage(LanguageCode.En);
        Assert.Contains($" {article} {chance} chance", Lang.K.skill_desc_Updraft(chance), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("ko-KR", LanguageCode.Kr)]
    [InlineData("zh-TW", LanguageCode.Zht)]
    [InlineData("zh-CN", LanguageCode.Zhs)]
    [InlineData("zh", LanguageCode.En)]
    [InlineData("de-AT", LanguageCode.De)]
    [InlineData("pt-BR", LanguageCode.Pt)]
    [InlineData("eo", LanguageCode.En)]
    public void The_system_language_decides_the_first_choice(string system, LanguageCode expected) =>
        Assert.Equal(expected, Lang.GetLanguageCodeFromSystem(CultureInfo.GetCultureInfo(system)));
}
