namespace Quorvane.Combat;

// What a killed monster leaves on the field.
public partial class Monster
{
    private const float LuckyCoinChance = 0.03f;
    private const float ShardChance = 0.001f;

    /// <summary>All drops of one death lie in one place.</summary>
    private void ItemDrop(IBattle battle)
    {
        var position = battle.GetRandomPointInCircle(Position, BodyWidth);
        switch (battle.BattleContents)
        {
            case BattleContents.IdleStage:
                Drop(DropItemType.Gold);
                break;
            case BattleContents.MainStage:
                DropInMainStage();
                break;
            default:
                DropInDungeon(Dungeon.Of(battle.BattleContents));
                break;
        }

        void DropInMainStage()
        {
            if (Type is not (CharacterType.Monster_Normal or CharacterType.Monster_Elite or CharacterType.Monster_SuperElite))
                return;
            DropExp(_killPoint);
            if (Type == CharacterType.Monster_SuperElite)
                Drop(DropItemType.Roulette);
            if (Type != CharacterType.Monster_Normal || battle.Player is not { } hero)
                return;
            var alchemistBonus = hero.FindSkill<Alchemist>()?.CoinDropBonus ?? 0;
            if (Gambler.Gamble((1 + alchemistBonus) * (1 + battle.LuckyCoinBonus) * LuckyCoinChance))
                Drop(DropItemType.LuckyCoin);
            if (Gambler.Gamble((1 + 0.01f * hero.GetLuckyCoin(true)) * ShardChance) && battle.BattleLevel >= ContentLevels.ShardChapter)
                Drop(DropItemType.EquipStone);
        }

        void DropInDungeon(Dungeon dungeon) => DropExp(Type switch
        {
            CharacterType.Monster_Normal => dungeon.Experience.Normal,
            CharacterType.Monster_Elite => dungeon.Experience.Elite,
            _ => 0,
        });

        void Drop(DropItemType item) => battle.DropItem(item, position, 1, true, true);

        void DropExp(int amount) => battle.DropExp(position, amount, true, true);
    }
}
