namespace Quorvane.Backend;

/// <summary>The player's entry for a board.</summary>
public static class RankEntry
{
    private static NetworkManager? Network => Main.Instance.Find<NetworkManager>();

    /// <summary>Submits a score to a board, if there is a backend.</summary>
    public static void Register(RankType type, long score)
    {
        if (Network?.DbManager is { } boards)
            _ = boards.SetRank(type, Create(score));
    }

    public static RankData Create(long score)
    {
        if (Network is not { } network)
            return new RankData { score = score };
        var saves = Main.Instance.Get<SaveManager>();
        return new RankData
        {
            uid = network.GetUserId(),
            numberId = network.GetUserNumberId(),
            name = network.GetCurrentSubUserInfo()?.nickname,
            portrait = saves.GetPortraitCode(),
            score = score,
            weaponKey = (Main.Instance.Get<StatManager>().StatData as StatData)?.GetWeaponKey() ?? 0,
            country = Lang.GetCountryCodeFromSystem(),
            power = PowerScore.Of(StatCalculator.BattlePower.Value),
            PlayTime = (int)(saves.GetPlayTime()),
            LoginCount = saves.GetLoginCount(),
        };
    }
}
