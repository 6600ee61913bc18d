namespace Quorvane.Tests;

/// <summary>What is won or bought stays, at whatever moment the game is closed.</summary>
internal static class Victories
{
    public static Dictionary<string, int> Count()
    {
        var (stages, save) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<SaveManager>().GetSaveData());
        var won = Dungeon.All.ToDictionary(static dungeon => dungeon.Contents.ToString(), dungeon => stages.GetLevelsWon(dungeon.Contents));
        won["Chapters"] = stages.GetChaptersWon();
        won["Stars"] = save.PlayDataExt.ChallengeMode?.StageData.Sum(static stage => stage.Star) ?? 0;
        won["Matches"] = save.PlayDataExt.Pvp?.Wins ?? 0;
        won["Purchases"] = save.ItemData.ShopData.BuyData.Values.Sum(static bought => bought.Count);
        return won;
    }

    public static IEnumerable<string> FindLosses(Dictionary<string, int> before) =>
        from now in Count()
        where now.Value < before[now.Key]
        select $"{now.Key}: of {before[now.Key]} only {now.Value} are left after the game ended";
}
