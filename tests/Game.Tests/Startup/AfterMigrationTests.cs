using Quorvane.Startup;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public class AfterMigrationTests
{
    /// <summary>The sample player has 221 levels, and has learned masteries.</summary>
    [Theory]
    [InlineData(0, 6)]
    [InlineData(8, 0)]
    [InlineData(11, 0)]
    public void AnOldSaveIsBroughtUpToDateOnce(int from, int potions)
    {
        using var game = new GameStage();
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        var before = game.Items.Get(CurrencyType.MasteryPotion);
        save.PlayData!.Version!.AfterMigrationVersion = from;

        new AfterMigrationSystem().RunMigration(save);
        new AfterMigrationSystem().RunMigration(save);

        Assert.Equal(11, save.PlayData.Version.AfterMigrationVersion);
        Assert.Equal(potions == 0 ? before : potions, game.Items.Get(CurrencyType.MasteryPotion));
    }
}
