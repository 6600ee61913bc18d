namespace Quorvane.Bench;

/// <summary>How dangerous and how boring a battle is: the health lost, above all to bosses, and the time without hurting an enemy.</summary>
internal sealed class DifficultyMeter(HeadlessGame game)
{
    private float _health = 1;
    private BigNumber _totalDamage;
    private float _lastHitTime;

    /// <summary>The health lost while a boss was there, as a share of the whole bar.</summary>
    public float LostToBosses { get; private set; }

    /// <summary>The longest time in seconds, after the first hit, with enemies there but none hurt.</summary>
    public float MaxWait { get; private set; }

    /// <summary>The lowest health so far, as a share of the whole bar.</summary>
    public float MinHealth { get; private set; } = 1;

    /// <summary>Call it each frame.</summary>
    public void Watch()
    {
        var battle = BattleManager.Instance!;
        var (health, totalDamage) = (game.Hero.Stats.HealthShare, game.Hero.SkillDamageMeter.TotalDamage);
        if (battle.Enemies.Exists(static enemy => enemy is { Type: CharacterType.Monster_Boss, IsDead: false }))
            LostToBosses += Math.Max(0, _health - health);
        if (totalDamage == 0 || totalDamage > _totalDamage || battle.Enemies.Count == 0)
            _lastHitTime = battle.BattleElapsedTime;
        MaxWait = Math.Max(MaxWait, battle.BattleElapsedTime - _lastHitTime);
        MinHealth = Math.Min(MinHealth, health);
        (_health, _totalDamage) = (health, totalDamage);
    }
}
