using Engine.Physics;

namespace Quorvane.Combat;

// How a monster takes hits, dies and leaves the field.
public partial class Monster
{
    private const int DespawnDelayFrames = 2;

    private int _framesToDespawn;

    public override bool Damaged(DamageInfo hit)
    {
        var hasLanded = base.Damaged(hit);
        if (Stats.CurrentHp > 0)
            FlashSprite();
        UpdateArms();
        return hasLanded;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead || Battle is not { IsBattleStart: true } battle)
            return;
        base.Dead(attacker, damageInfo, isReward);
        isReward &= Type != CharacterType.Monster_Minion;
        if (isReward)
            ItemDrop(battle);
        ShowDeadEffect(attacker, damageInfo);
        battle.Sound?.PlaySound(Type switch
        {
            CharacterType.Monster_Boss => SFXType.chapter1_boss_dead_01,
            CharacterType.Monster_Elite or CharacterType.Monster_SuperElite => SFXType.EliteDead,
            _ => SFXType.MonsterDead,
        }, true);
        battle.Enemies.Remove(this);
        battle.AddMonsterKillCount(Position, Type, MonsterWaveLevel, 1, isReward ? _killPoint : 0, attacker);
        if (isReward)
            ShakeCamera(battle);
        attacker?.Enemies.Remove(this);
        ScheduleDespawn();
    }

    /// <summary>Delays deactivation, because code handling the fatal hit still needs it.</summary>
    protected void ScheduleDespawn() => _framesToDespawn = DespawnDelayFrames;

    protected void TickDespawn()
    {
        if (_framesToDespawn > 0 && --_framesToDespawn == 0)
            Object.IsActive = false;
    }

    /// <summary>Instead of dying: raises the battle's level and starts again with that level's full hit points.</summary>
    protected void ReturnStronger(IBattle battle)
    {
        battle.BattleLevel++;
        Stats.SetBaseStat(Type, Key);
        Stats.CalculateAllStats();
        Stats.CurrentHp = Stats.GetStat(StatType.Hp);
    }

    /// <summary>Knocks back a hero who runs into an immovable monster.</summary>
    protected void KnockBackHero(Collider other)
    {
        if (other.Object.Tag == BattleLayers.PlayerTag && other.Object.Get<Character>() is { IsDead: false } hero)
            hero.KnockBack(null, hero.Position - Position, 0.5f, true);
    }

    private void ShakeCamera(IBattle battle)
    {
        if (Type != CharacterType.Monster_Boss)
        {
            battle.Camera?.ShakeCamera(0.1f, 0.2f);
            return;
        }
        battle.Camera?.PlayExplosion();
        battle.Camera?.ShakeCamera(1, 0.3f);
    }
}
