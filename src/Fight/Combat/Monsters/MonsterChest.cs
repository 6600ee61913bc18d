namespace Quorvane.Combat;

/// <summary>A treasure chest on the field. Three hits break it, however strong they are.</summary>
public sealed class MonsterChest : Monster
{
    private const int HitsToBreak = 3;
    private const int GoldDropCount = 10;

    private static readonly DropItemType[] DropItems = [DropItemType.LuckyCoin, DropItemType.LifeOrb, DropItemType.Gold, DropItemType.Gem];
    private static readonly float[] DropChances = [0.4f, 0.4f, 0.1f, 0.1f];

    private int _remainingHits;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        Type = CharacterType.Object;
        OffscreenIndicator = "Play_Icon_Chest";
        _remainingHits = HitsToBreak;
    }

    public override bool Damaged(DamageInfo hit)
    {
        // Shots still in flight after a battle would break it for nothing.
        if (Battle?.IsBattleStop() != false)
            return false;
        FlashSprite();
        if (--_remainingHits <= 0)
            Dead(Battle?.Player, null, true);
        return true;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead || Battle is not { } battle)
            return;
        IsDead = true;
        ShowDeadEffect(attacker, damageInfo);
        if (isReward)
            DropItem(battle);
        battle.Chests.Remove(this);
        battle.Enemies.Remove(this);
        ScheduleDespawn();
    }

    protected override void FrameStep()
    {
        if (IsDead)
            TickDespawn();
    }

    private void DropItem(IBattle battle)
    {
        var position = battle.GetRandomPointInCircle(Position, 0.5f);
        var item = DropItems[Gambler.GetRandomIndex(DropChances)];
        var (count, amount) = item switch
        {
            DropItemType.LuckyCoin => (20, 1),
            DropItemType.Gem => (World.Random.Range(5, 10), 1),
            DropItemType.Gold => (GoldDropCount, battle.GoldPerHour / GoldDropCount),
            _ => (1, 1),
        };
        for (var i = 0; i < count; i++)
            battle.DropItem(item, position, amount, true, true);
    }
}
