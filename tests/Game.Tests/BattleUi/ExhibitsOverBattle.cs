using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

/// <summary>A fight that has been running for a while, with something opened over it.</summary>
public abstract class OverBattle : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 150, SkillName.Meteor, SkillName.FrozenOrb, SkillName.Thunderbolt, SkillName.Tornado);
        watched.Run(60);
        if (HoldsBattle)
            watched.IsHeld = true;
        Open(watched);
        watched.RunWithoutChoices(4);
        OpenLast();
        return watched.Screen;
    }

    /// <summary>Opens what fades quickly, so it comes last.</summary>
    protected virtual void OpenLast() { }

    /// <summary>Stops the battle for popups that don't, so no choice disturbs them.</summary>
    protected virtual bool HoldsBattle => true;

    private protected abstract void Open(WatchedBattle watched);
}

public abstract class OverRunningBattle : OverBattle
{
    protected override bool HoldsBattle => false;
}

public sealed class ChoiceOfCards : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) =>
        watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup) { Tiers = [(int)Tier.S] });
}

public sealed class ChoiceOfFourCards : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) =>
        watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Free) { CardCount = 4, SelectCount = 2, Tiers = [-1, -1, -1, -1, 3] });
}

public sealed class ChoiceOfAugments : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new AugmentChoice(false));
}

/// <summary>Augments that only work on some of the hero's skills, or on none.</summary>
public sealed class AugmentsForSomeSkills : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        var choice = new AugmentChoice(false);
        watched.Battle.Choices.Add(choice);
        watched.RunWithoutChoices(0.2f);
        (choice.Offer[0], choice.Offer[1], choice.Offer[2]) = (SkillName.Ice_Damage, SkillName.ProjectileIncrease, SkillName.Dark_Damage);
    }
}

public sealed class WheelOfSkills : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new RouletteChoice());
}

public sealed class ClosedSkillBook : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new SkillBookChoice(Tier.A));
}

public sealed class LearnedSkill : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) =>
        watched.Battle.Choices.Add(new GainedSkillsChoice([watched.Battle.SkillManager.GetSkill(SkillName.Lightning_Dark)!]));
}

public sealed class NobodyWonYet : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new ClearLogChoice());
}

/// <summary>A late challenge has the longest name.</summary>
public sealed class PausedBattle : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        (watched.Battle.IsChallengeMode, watched.Battle.BattleLevel) = (true, 117);
        watched.Panel.PauseGame();
    }
}

public sealed class DamageOfSkills : OverBattle
{
    private protected override void Open(WatchedBattle watched) => UIManager.Instance.Pop(new PopupDamageMeter(watched.Battle));
}

public sealed class LastChance : OverBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Panel.ShowRevive();
}

public sealed class ChestForAdvert : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        watched.Panel.ShowAdChest();
        watched.Run(12);
    }
}

public sealed class OfferOfSpeed : OverBattle
{
    private protected override void Open(WatchedBattle watched) => UIManager.Instance.Pop(new PopupBattleShowAd(watched.Battle, AdRewardType.GameSpeed));
}

public sealed class WonBattle : OverBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Panel.ShowResult(
        new BattleResult(BattleContents.MainStage, false, true, 4, 20, Rewards()));

    internal static List<ItemBase> Rewards() =>
        [new CurrencyItem(CurrencyType.Gold, 128_400), new CurrencyItem(CurrencyType.Gem, 60),
            new CurrencyItem(CurrencyType.UpgradeStone, 340), new CurrencyItem(CurrencyType.EquipStone, 12)];
}

public sealed class WonKingdom : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        var chapters = watched.Battle.BattleStageDataManager.MainStageData.Count;
        watched.Battle.BattleLevel = chapters - 1;
        watched.Panel.ShowResult(new BattleResult(BattleContents.MainStage, false, true, chapters, 20, WonBattle.Rewards()) { IsBest = true });
    }
}

public sealed class SkillsOfWonBattle : OverBattle
{
    private protected override void Open(WatchedBattle watched) => UIManager.Instance.Pop(new PopupOwnSkills(watched.Battle));
}

public sealed class StatsOfBattle : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        UIManager.Instance.Pop(new PopupOwnSkills(watched.Battle));
        ((Button)UIManager.Instance.Root.Find("tab1")!).Clicked!();
    }
}

public sealed class PathsOfSkills : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        UIManager.Instance.Pop(new PopupOwnSkills(watched.Battle));
        ((Button)UIManager.Instance.Root.Find("tab2")!).Clicked!();
    }
}

public sealed class PagesOfWonBattle : OverBattle
{
    private protected override void Open(WatchedBattle watched) => UIManager.Instance.Pop(new PopupCodexPages(
        [.. watched.Game.Hero.OwnSkills.Values.Select(static skill => new SkillItem(skill.SkillData, null, 1, ItemType.SkillCodex))]));
}

/// <summary>Where only the score counts, nobody loses.</summary>
public sealed class ScoreBelowTheBest : OverBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Panel.ShowResult(
        new BattleResult(BattleContents.TrainingIsland, false, true, 14, 0, WonBattle.Rewards()));
}

/// <summary>It says why, and by how little.</summary>
public sealed class LostBattle : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        watched.Battle.Spawn(nameof(MonsterKey.Monster_HeavyKnight), CharacterType.Monster_Boss, 0, new Vector3(0, 0, 8), 2, false)!.Stats.CurrentHp *= 0.3f;
        watched.Game.Hero.IsDead = true;
        watched.Panel.ShowResult(new BattleResult(BattleContents.MainStage, false, false, 4, 6, WonBattle.Rewards()) { IsBest = true, KeepsTicket = true });
    }
}

public sealed class Merchant : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        watched.Game.Hero.PlayerState.CurrentLuckyCoin = 180;
        var shop = new SkillShopChoice();
        watched.Battle.Choices.Add(shop);
        watched.RunWithoutChoices(0.5f);
        shop.Toggle(shop.Offer[1]);
        shop.UsePotion(2);
    }
}

public sealed class SpoilsOfBoss : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new BossSkillChoice());
}

public abstract class OpenCoinMarket(int tab) : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        watched.Game.Hero.PlayerState.CurrentLuckyCoin = 74;
        foreach (var stat in BattleUpgradeManager.UpgradeBaseStatData.Take(3))
            watched.Game.Hero.UpgradeStat(stat);
        watched.Panel.All().OfType<TabButtonGroup>().First().Select(tab);
        watched.Panel.All().OfType<CoinMarket>().First().Toggle();
    }
}

public sealed class CoinMarketSkills() : OpenCoinMarket(0);

public sealed class CoinMarketStats() : OpenCoinMarket(1);

public sealed class CoinMarketOtherStats() : OpenCoinMarket(2);

/// <summary>A toast never hides the cards to choose from.</summary>
public sealed class ToastOverCards : OverRunningBattle
{
    protected override void OpenLast() => Notices.Current?.Toast(Lang.K.main_soldout_ad);

    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup));
}

/// <summary>A skill in the skill bar is held down.</summary>
public sealed class ExplainedSkill : OverBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        var slots = watched.Panel.All().OfType<TouchArea>().Where(static area => area.Name == "skillSlot").ToList();
        var passed = 0f;
        watched.Panel.EachFrame((_, seconds) =>
        {
            // By then the gallery has laid out the screen.
            if (passed < 4.4f && (passed += seconds) >= 4.4f)
                slots[1].Pressed!(new Touch(default));
        });
    }
}
