using System.Collections.Concurrent;

namespace Quorvane.Bench;

/// <summary>
/// Lets the same accounts fight their first battles in a chapter with different ways to pick cards. No simple rule should be
/// far ahead of the others, and no skill should win alone.
/// </summary>
internal static class Choices
{
    private const int MaxDays = 150;
    private const int AccountCount = 16;

    /// <param name="chapter">Counted from 1.</param>
    /// <param name="battles">Per rule.</param>
    public static void Compare(int chapter, int battles)
    {
        var accounts = Enumerable.Range(1, AccountCount).AsParallel().AsOrdered().Select(seed => PlayToChapter(seed, chapter - 1)).ToArray();
        var shares = new ConcurrentBag<(string Skill, double Share)>();
        var allRuns = new List<Run>();
        foreach (var rule in Picker.RuleNames)
        {
            var runs = Enumerable.Range(1, battles).AsParallel()
                .Select(seed => Fight(seed, accounts[(seed - 1) % AccountCount], chapter - 1, rule, shares)).ToList();
            Figures.Print($"choices.{rule}", 100 * runs.Average(static run => run.HasWon ? 1.0 : 0), "% won");
            Figures.Print($"choices.{rule}_wave", runs.Average(static run => run.Wave), "waves on average");
            Figures.Print($"choices.{rule}_combined", 100 * runs.Average(static run => run.HasCombined ? 1.0 : 0), "% of runs with a combined skill");
            allRuns.AddRange(runs);
        }
        Figures.Print("choices.combined", 100 * allRuns.Average(static run => run.HasCombined ? 1.0 : 0), "% of all runs with a combined skill");
        Figures.Print("merchant.payable", 100.0 * allRuns.Sum(static run => run.MerchantsPayable) / Math.Max(1, allRuns.Sum(static run => run.MerchantsDue)),
            "% of due merchants come with an affordable skill");
        foreach (var skill in shares.GroupBy(static entry => entry.Skill, static entry => entry.Share)
            .Where(static skill => skill.Count() > 4).OrderByDescending(static skill => skill.Average()))
            Console.WriteLine($"  {skill.Key,-22} {skill.Average(),6:P1} of all damage in {skill.Count()} battles");
    }

    /// <summary>The save of a daily player who has just reached that chapter, and has spent what he won.</summary>
    private static string PlayToChapter(int seed, int chapter)
    {
        using var game = new HeadlessGame(seed);
        string? account = null;
        var player = new DailyPlayer(game) { Won = SaveAccount };
        for (var day = 0; account is null && day < MaxDays; day++)
            player.PlayDay(day);
        return account ?? throw new InvalidOperationException("The account never got that far.");

        void SaveAccount()
        {
            if (account is not null || game.Stages.GetHighestStageChapter() != chapter)
                return;
            new AccountUpgrader(game).ClaimAndSpend();
            account = SaveText.SerializeToString(game.Save);
        }
    }

    private static Run Fight(int seed, string account, int chapter, string rule, ConcurrentBag<(string, double)> shares)
    {
        var payable = 0;
        using var game = new HeadlessGame(seed, DataConvertManager.JsonToObject<SaveData>(account));
        using var picker = new Picker(rule) { ChoiceShown = CountPayable };
        var result = game.Play(BattleContents.MainStage, chapter);
        var meter = game.Hero.SkillDamageMeter;
        foreach (var (skill, damage) in meter.DamageMeter)
            shares.Add((skill, (damage / meter.TotalDamage).ToDouble()));
        var battle = (StageBattleManager)BattleManager.Instance!;
        return new Run(result?.IsClear == true, battle.BattleWaveLevel, game.Hero.OwnSkills.Values.Any(static skill => skill.SkillData.IsCombination),
            battle.BattleWaves.SkipLast(1).Take(battle.BattleWaveLevel).Count(battle.IsMerchantDue), payable);

        void CountPayable(BattleChoice choice)
        {
            if (choice is SkillShopChoice shop && shop.Offer.Any(skill => shop.GetPrice(skill) <= shop.Coins))
                payable++;
        }
    }

    private sealed record Run(bool HasWon, int Wave, bool HasCombined, int MerchantsDue, int MerchantsPayable);
}
