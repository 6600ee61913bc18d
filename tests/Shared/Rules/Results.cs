namespace Quorvane.Tests;

/// <summary>A battle's costs, rewards and changes match its result.</summary>
internal sealed class Results : IRule
{
    private BattleManager? _battle;
    private Snapshot _before = null!;
    private bool _isOver;

    public IEnumerable<string> FindBreaches()
    {
        if (BattleManager.Instance is not { BattleContents: not (BattleContents.IdleStage or BattleContents.PVP) } battle)
            return [];
        // One that was never seen running can't be compared.
        if (battle != _battle)
            (_battle, _before, _isOver) = (battle, Snapshot.Take(battle), battle.IsBattleEnd);
        if (_isOver || battle.Result is not { } result)
            return [];
        _isOver = true;
        return Compare(battle, result, Snapshot.Take(battle)).Select(breach => $"{battle.BattleContents}, {(result.IsClear ? "won" : "lost")}: {breach}");
    }

    private IEnumerable<string> Compare(BattleManager battle, BattleResult result, Snapshot after)
    {
        var isMain = battle.BattleContents is BattleContents.MainStage;
        var price = after.Spent - _before.Spent;
        var expectedPrice = isMain ? battle.BattleStageDataManager.GetBattleEnergy()
            : Dungeon.Find(battle.BattleContents) is { NeedsTicket: true } && !result.KeepsTicket ? 1 : 0;
        // A defeat in the first moments costs nothing.
        if (price != expectedPrice && !(isMain && !result.IsClear && price == 0))
            yield return $"it cost {price} instead of {expectedPrice}";
        if (isMain && after.Chapter != (result is { IsClear: true, IsChallenge: false } ? Math.Max(_before.Chapter, battle.BattleLevel + 1) : _before.Chapter))
            yield return $"the highest chapter went from {_before.Chapter} to {after.Chapter}";
        if (!isMain && after.Levels < _before.Levels + (result is { IsClear: true, IsScored: false } && battle.BattleLevel >= _before.Levels ? 1 : 0))
            yield return $"the levels won went from {_before.Levels} to {after.Levels}";
        if (after.IsRunning)
            yield return "the save still marks it as running";
    }

    /// <param name="Spent">Total entry price so far.</param>
    private sealed record Snapshot(BigInteger Spent, int Chapter, int Levels, bool IsRunning)
    {
        public static Snapshot Take(BattleManager battle)
        {
            var price = Dungeon.Find(battle.BattleContents)?.Ticket ?? CurrencyType.Energy;
            return new Snapshot(battle.Services.Items.AllUseItemAmount(ItemType.Currency, price.ToString()), battle.StageManager.GetHighestStageChapter(),
                battle.StageManager.GetLevelsWon(battle.BattleContents), battle.StageManager.Record is { PlayingQuests: not null });
        }
    }
}
