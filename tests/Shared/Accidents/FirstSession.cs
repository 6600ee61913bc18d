namespace Quorvane.Tests;

/// <summary>A new player from the terms on: he wins his first battle, then buys a level each round.</summary>
internal sealed class FirstSession(string folder, AccountArrival arrival) : IRoundGame
{
    private readonly StartedGame _game = new(folder);

    public void Play(int round)
    {
        if (round == 1)
        {
            _game.WinFirstBattle(arrival);
        }
        else
        {
            var upgrades = Main.Instance.Get<UpgradeManager>();
            Main.Instance.Get<ItemManager>().Add(UpgradeManager.RequireCurrencyType, upgrades.GetUpgradeCost(),
                ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
            upgrades.UpgradeStat(StatType.Attack);
        }
        _game.Until(static () => !Main.Instance.Get<SaveManager>().IsSaving);
    }

    public IEnumerable<(string Store, int Round)> Read()
    {
        _game.Until(() => _game.Tree.Shows("PopupPolicy") || GameManager.Instance is not null);
        if (GameManager.Instance is null)
            _game.AgreeToTerms();
        _game.Enter();
        yield return ("the first session", Main.Instance.Get<StageManager>().GetChaptersWon() + Main.Instance.Get<UpgradeManager>().GetTotalStatLevel());
    }

    public void Dispose()
    {
        // Pending requests would fail on a closed backend.
        _game.Settle();
        _game.Dispose();
    }
}
