namespace Quorvane.Tests.Core;

public class RowTests
{
    [Theory]
    [InlineData(3, 250, 100, 4, 50)]
    [InlineData(1, 0, 400, 2, 300)]
    public void A_character_gains_one_level_at_a_time(int level, int exp, int gained, int newLevel, int newExp)
    {
        var character = new CharacterDataContainer(new(), new() { Level = level, Exp = exp });

        character.AddExp(gained);

        Assert.Equal((newLevel, newExp), (character.Level, character.Exp));
    }

    [Fact]
    public void Lap_rewards_replace_the_choice()
    {
        var slot = new EventRewardTrackSlotData { Options = [new(CurrencyType.Gold, 1), new(CurrencyType.Gem, 1)] };
        Assert.Equal((true, 2), (slot.IsChoice, slot.GetOptions(1).Count));

        slot.RewardsByLap = [new(CurrencyType.Gold, 1), new(CurrencyType.Gold, 2), new(CurrencyType.Gold, 3)];
        Assert.False(slot.IsChoice);
        Assert.Equal([1, 1, 2, 3], new[] { 0, 1, 2, 7 }.Select(lap => slot.GetOptions(lap)[0].Amount.ToInt()));
    }
}
