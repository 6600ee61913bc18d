using System.Collections.Concurrent;
using Quorvane.Battle;
using Quorvane.Tests.Battle;

namespace Quorvane.Bench;

/// <summary>
/// Lets the same accounts fight their first battles in a chapter with different ways to pick cards. No simple rule should be
/// far ahead of the others, and no skill should win alone.
/// </summary>
internal static class Choices
{
    private const int LongestWait = 40;
    private const int Accounts = 4;

    private static readonly (string Name, Func<Player, SkillData, float> Worth)[] Ways =
    [
        ("chance", static (_, _) => 0),
        ("new", static (_, card) => IsNew(card) ? 1 : 0),
        ("upgrades", static (_, card) => IsNew(card) ? 0 : 1),
        ("favourite", static (hero, card) => hero.SkillDamageMeter.GetTopDamageSkills(1) is [var best] && best.Key == LineOf(card).ToString() ? 1 : 0),
        ("thinking", static (hero, card) => card.Tier + (IsNew(card) ? hero.SkillDamageMeter.DamageMeter.Count < 7 ? 1.5f : -1 : ShareOf(hero, LineOf(card)) * 4)),
    ];

    /// <param name="chapter">As the player counts it.</param>
    /// <param name="battles">For each way.</param>
    public static void Compare(int chapter, int battles)
    {
        var accounts = Enumerable.Range(1, Accounts).AsParallel().AsOrdered().Select(seed => Arrive(seed, chapter - 1)).ToArray();
        var shares = new ConcurrentBag<(string Skill, double Share)>();
        var merchants = new ConcurrentBag<bool>();
        foreach (var (name, worth) in Ways)
        {
            var (wins, waves) = (0, 0);
            Parallel.For(0, battles, seed =>
            {
                var (won, wave) = Fight(seed + 1, accounts[seed % Accounts], chapter - 1, worth, shares, merchants);
                Interlocked.Add(ref wins, won ? 1 : 0);
                Interlocked.Add(ref waves, wave);
            });
            Figures.Print($"choices.{name}", 100.0 * wins / battles, "% won");
            Figures.Print($"choices.{name}_wave", (double)waves / battles, "");
        }
        Figures.Print("merchant.payable", merchants.IsEmpty ? 0 : 100.0 * merchants.Count(static paid => paid) / merchants.Count, "% of visits");
        foreach (var skill in shares.GroupBy(static entry => entry.Skill, static entry => entry.Share).Where(static skill => skill.Count() > 4).OrderByDescending(static skill => skill.Average()))
            Console.WriteLine($"  {skill.Key,-22} {skill.Average(),6:P1} of all damage in {skill.Count()} battles");
    }

    /// <summary>The save of a daily player who stands before that chapter for the first time, and has spent what he won.</summary>
    private static string Arrive(int seed, int chapter)
    {
        using var game = new HeadlessGame(seed);
        string? account = null;
        var player = new DailyPlayer(game) { Won = Keep };
        for (var day = 0; account is null && day < LongestWait; day++)
            player.Live(day, LongGame.First);
        return account ?? throw new InvalidOperationException("He never came so far.");

        void Keep()
        {
            if (account is not null || game.Stages.GetHighestStageChapter() != chapter)
                return;
            new Savings(game).Spend();
            account = SaveText.Write(game.Save);
        }
    }

    private static (bool Won, int Wave) Fight(int seed, string account, int chapter, Func<Player, SkillData, float> worth,
        ConcurrentBag<(string, double)> shares, ConcurrentBag<bool> merchants)
    {
        using var game = new HeadlessGame(seed, DataConvertManager.JsonToObject<SaveData>(account));
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<BattleManager>(BattleContents.MainStage, chapter);
        battle.SetAutoPlayMode(true);
        game.Run(3000, () =>
        {
            game.Dodge(battle);
            if (panel.Shown.Remove("revive"))
                battle.DeclineRevive();
            if (battle.Choices.Current is { } choice)
                Make(choice);
            return battle.Result is not null;
        });
        var meter = game.Hero.SkillDamageMeter;
        foreach (var (skill, damage) in meter.DamageMeter)
            shares.Add((skill, (damage / meter.TotalDamage).ToDouble()));
        return (battle.Result?.IsClear == true, battle.BattleWaveLevel);

        void Make(BattleChoice choice)
        {
            if (choice is SkillShopChoice shop)
                merchants.Add(shop.Offer.Any(skill => shop.GetPrice(skill) <= shop.Coins));
            if (choice is SkillCardChoice cards)
            {
                do
                {
                    foreach (var card in cards.Cards.OrderBy(_ => Gambler.Gamble(1000)).OrderByDescending(card => worth(game.Hero, card)).Take(cards.SelectCount).ToList())
                        cards.Toggle(card);
                }
                while (cards.Apply() && cards.Deal());
            }
            else
                choice.Decide();
            choice.Close();
        }
    }

    private static bool IsNew(SkillData card) => card is { ParentSkill: SkillName.None, SkillCategory: SkillCategory.Normal };

    private static SkillName LineOf(SkillData card) => card.ParentSkill == SkillName.None ? card.SkillKey : card.ParentSkill;

    private static float ShareOf(Player hero, SkillName skill) =>
        hero.SkillDamageMeter.DamageMeter.TryGetValue(skill.ToString(), out var damage) ? (float)(damage / hero.SkillDamageMeter.TotalDamage).ToDouble() : 0;
}
