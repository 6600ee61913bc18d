using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Economy;

public class CharacterManagerTests
{
    [Fact]
    public void A_new_player_owns_the_boar_and_can_recruit_the_panda()
    {
        using var game = Start(out var characters);
        Assert.Equal((true, false), (characters.Characters[CharacterKey.Tuskel].IsUnlock, characters.Characters[CharacterKey.LesserPanda].IsUnlock));

        characters.SetSelectedCharacter(CharacterKey.LesserPanda);
        Assert.Equal(CharacterKey.Tuskel, characters.GetCurrentSelectedCharacter()!.Key);

        var panda = characters.Characters[CharacterKey.LesserPanda];
        Assert.False(characters.Recruit(panda));
        Assert.Equal(0, StatCalculator.GetStat(StatType.Evasion));
        game.Give(CurrencyType.Gem, 150);
        Assert.True(characters.Recruit(panda));
        Assert.Equal(0.02, StatCalculator.GetStat(StatType.Evasion).ToDouble(), 0.001);
        Assert.False(characters.Recruit(panda));
        characters.SetSelectedCharacter(CharacterKey.LesserPanda);

        Assert.Equal((50, CharacterKey.LesserPanda), (game.Items.Get(CurrencyType.Gem), characters.GetCurrentSelectedCharacter()!.Key));
    }

    [Fact]
    public void Owned_characters_strengthen_the_hero_as_they_level_up()
    {
        using var game = Start(out var characters);
        game.Give(CurrencyType.ExpPotion, 450);

        var levels = 0;
        while (characters.CharacterLevelUp(CharacterKey.Tuskel))
            levels++;

        Assert.Equal((3, 150), (levels, game.Items.Get(CurrencyType.ExpPotion)));
        game.Give(CurrencyType.TierUpPotion, 30);
        Assert.True(characters.CharacterLevelUp(CharacterKey.Tuskel));
        Assert.Equal(5, game.Items.Get(CurrencyType.TierUpPotion));
        Assert.Equal(0.03, StatCalculator.GetStat(StatType.Attack_Mult).ToDouble(), 0.001);
        Assert.False(characters.CharacterLevelUp(CharacterKey.LesserPanda));
    }

    [Fact]
    public void A_character_levels_up_until_its_last_stat()
    {
        using var game = Start(out var characters);
        game.Give(CurrencyType.ExpPotion, 10_000);
        game.Give(CurrencyType.TierUpPotion, 10_000);

        while (characters.CharacterLevelUp(CharacterKey.Tuskel))
        {
        }

        Assert.Equal((50, 5_600), (characters.Characters[CharacterKey.Tuskel].Level, game.Items.Get(CurrencyType.ExpPotion)));
    }

    private static EconomySession Start(out CharacterManager characters)
    {
        var game = new EconomySession();
        characters = Injector.Create<CharacterManager>();
        Main.Instance.Register(characters);
        return game.Begin();
    }
}
