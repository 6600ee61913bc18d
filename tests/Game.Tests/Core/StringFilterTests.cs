namespace Quorvane.Tests.Core;

public sealed class StringFilterTests : IDisposable
{
    private readonly Session _session = new(new World());

    public StringFilterTests() => Lang.SetLanguage(LanguageCode.En);

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData("Al", null)]
    [InlineData("Sigma", null)]
    [InlineData("가나다123", null)]
    [InlineData("Yamashita", null)]
    [InlineData("Nazimova", null)]
    [InlineData("HARSHITHA", null)]
    [InlineData("Lifshitz", null)]
    [InlineData("Ashkenazi", null)]
    [InlineData("Siriporn", null)]
    [InlineData("A", "main_name_invalid_length")]
    [InlineData("Abcdefghijk", "main_name_invalid_length")]
    [InlineData(null, "main_name_invalid_length")]
    [InlineData("gMary", "main_name_invalid_start")]
    [InlineData("a b", "main_name_invalid_language")]
    [InlineData("ab\n", "main_name_invalid_language")]
    [InlineData("../ab", "main_name_invalid_language")]
    [InlineData("ㄱㄴㄷ", "main_name_invalid_language")]
    [InlineData("theADMIN", "main_name_invalid_forbidden")]
    [InlineData("HolyShit", "main_name_invalid_forbidden")]
    [InlineData("NaziMan", "main_name_invalid_forbidden")]
    public void Judges_nicknames(string? nickname, string? refusal) =>
        Assert.Equal((refusal is null, refusal is null ? "" : Lang.GetStringFromKey(refusal)), StringFilter.IsValidNickname(nickname));

    [Fact]
    public void Finds_whole_words_in_chats()
    {
        Assert.True(StringFilter.IsForbiddenChat("what a shit day", LanguageCode.En));
        Assert.False(StringFilter.IsForbiddenChat("shitake soup", LanguageCode.En));
        Assert.False(StringFilter.IsForbiddenChat("what a shit day", LanguageCode.Kr));
    }
}
