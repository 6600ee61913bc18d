namespace Quorvane.Tests;

/// <summary>Wins and purchases survive, whenever the game closes.</summary>
internal static class Victories
{
    public static Dictionary<string, int> Count()
    {
        var (stages, save) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<SaveManager>().GetSaveData());
        var counts = Dungeon.All.ToDictionary(static dungeon => dungeon.Contents.ToString(), dungeon => stages.GetLevelsWon(dungeon.Contents));
        counts["Chapters"] = stages.GetChaptersWon();
        counts["Stars"] = save.PlayDataExt.ChallengeMode?.StageData.Sum(static stage => stage.Star) ?? 0;
        counts["Matches"] = save.PlayDataExt.Pvp?.Wins ?? 0;
        counts["Purchases"] = save.ItemData.ShopData.BuyData.Values.Sum(static bought => bought.Count);
        return counts;
    }

    public static IEnumerable<string> FindLosses(Dictionary<string, int> before) =>
        from count in Count()
        where count.Value < before[count.Key]
        select $"{count.Key}: only {count.Value} of {before[count.Key]} are left after a restart";
}
