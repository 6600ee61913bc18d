using Quorvane.Battle;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

public sealed class BattleWithBoss : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(17, 20000, SkillName.Meteor, SkillName.FrozenOrb, SkillName.Thunderbolt, SkillName.Tornado, SkillName.BlackHole);
        watched.RunUntil(() => watched.Battle.Enemies.Exists(enemy => enemy.Type == CharacterType.Monster_Boss));
        watched.RunUntil(() => false, 6);
        return watched.Screen;
    }
}

public sealed class BattleOfTheCrowd : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(22, 2000, SkillName.Firebolt, SkillName.IceSpike, SkillName.LightningNova, SkillName.GaleForce, SkillName.DarkOrb, SkillName.ChainLightning);
        watched.RunUntil(() => watched.Battle.Enemies.Count > 60, 120);
        return watched.Screen;
    }
}

/// <summary>A fight that has gone on for a while, with something opened over it.</summary>
public abstract class OverBattle : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(3, 150, SkillName.Meteor, SkillName.FrozenOrb, SkillName.Thunderbolt, SkillName.Tornado);
        watched.RunUntil(() => watched.Battle.BattleWaveLevel > 4 && watched.Battle.Enemies.Count > 30, 60);
        if (HoldsBattle)
            watched.Battle.PauseGame();
        Open(watched);
        watched.Watch(4);
        EndWith();
        return watched.Screen;
    }

    /// <summary>Something that is gone again soon.</summary>
    protected virtual void EndWith() { }

    /// <summary>What doesn't hold the battle itself shall not be disturbed by choices.</summary>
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

public sealed class WheelOfSkills : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new RouletteChoice());
}

public sealed class ClosedSkillBook : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new SkillBookChoice(Tier.A));
}

public sealed class LearntSkill : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) =>
        watched.Battle.Choices.Add(new GainedSkills([watched.Battle.SkillManager.GetSkill(SkillName.Meteor)!]));
}

public sealed class NobodyWonYet : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new ClearLogChoice());
}

public sealed class PausedBattle : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Panel.PauseGame();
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
        watched.RunUntil(static () => false, 12);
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
        [new CurrencyItem(CurrencyType.Gold, 128_400), new CurrencyItem(CurrencyType.Gem, 60), new CurrencyItem(CurrencyType.UpgradeStone, 340), new CurrencyItem(CurrencyType.EquipStone, 12)];
}

public sealed class WonChallenge : OverBattle
{
    private protected override void Open(WatchedBattle watched) => watched.Panel.ShowResult(
        new BattleResult(BattleContents.MainStage, true, true, 4, 20, WonBattle.Rewards()));
}

public sealed class Merchant : OverRunningBattle
{
    private protected override void Open(WatchedBattle watched)
    {
        watched.Game.Hero.PlayerState.CurrentLuckyCoin = 180;
        var shop = new SkillShopChoice();
        watched.Battle.Choices.Add(shop);
        watched.Watch(0.5f);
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

/// <summary>Obelisks at which nobody has aimed yet, and a stunned elite.</summary>
public sealed class HintToAim : IExhibit
{
    public Node Build()
    {
        var watched = new WatchedBattle(2, 1, SkillName.Firebolt, SkillName.IceSpike);
        watched.RunUntil(() => watched.Battle.BattleWaveLevel >= 3);
        watched.Battle.SpawnLogic(2, 3, new Vector3(3, 0, 2), CharacterType.Monster_Elite, 0);
        watched.RunUntil(static () => false, 1);
        watched.Battle.StunAllEnemies(20);
        watched.RunUntil(static () => false, 0.25f);
        return watched.Screen;
    }
}

/// <summary>A word to the player never hides what he is choosing from.</summary>
public sealed class WordOverCards : OverRunningBattle
{
    protected override void EndWith() => Notices.Current?.Toast(Lang.K.main_soldout_ad);

    private protected override void Open(WatchedBattle watched) => watched.Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup));
}
