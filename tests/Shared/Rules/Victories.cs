namespace Quorvane.Tests;

/// <summary>Wins and purchases survive, whenever the game closes.</summary>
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
        select $"{now.Key}: only {now.Value} of {before[now.Key]} are left after a restart";
}
