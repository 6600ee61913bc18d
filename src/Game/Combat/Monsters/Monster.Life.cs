using Quorvane.Ui;

namespace Quorvane.Combat;

// Being hit, dying, and what is left of the monster.
public partial class Monster
{
    private const int FramesToLeave = 2;

    private int _framesToLeave;

    public override bool Damaged(DamageInfo damage)
    {
        var hasLanded = base.Damaged(damage);
        if (stats.currentHP > 0)
            FlashSprite();
        LoseArms();
        return hasLanded;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (isDead || Battle is not { isBattleStart: true } battle)
            return;
        base.Dead(attacker, damageInfo, isReward);
        isReward &= type != CharacterType.Monster_Minion;
        if (isReward)
            ItemDrop(battle);
        ShowDeadEffect(attacker, damageInfo);
        battle.Sound?.PlaySound(SFXType.MonsterDead, true);
        battle.enemies.Remove(this);
        battle.AddMonsterKillCount(Position, type, monsterWaveLevel, 1, isReward ? _killPoint : 0, attacker);
        if (isReward)
            ShakeCamera(battle);
        attacker?.enemies.Remove(this);
        BeginToLeave();
    }

    /// <summary>Whoever handles the deadly hit still finds the monster; then it is switched off.</summary>
    protected void BeginToLeave() => _framesToLeave = FramesToLeave;

    protected void Leave()
    {
        if (_framesToLeave > 0 && --_framesToLeave == 0)
            Object.IsActive = false;
    }

    private void ShakeCamera(IBattle battle)
    {
        if (type != CharacterType.Monster_Boss)
        {
            battle.Camera?.ShakeCamera(0.1f, 0.2f);
            return;
        }
        battle.Camera?.PlayExplosion();
        battle.Camera?.ShakeCamera(1, 0.3f);
    }
}
