using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>The chest to break in the arsenal. It summons monsters, and pushes away monsters and heroes that run into it.</summary>
public sealed class ArsenalChest : Monster
{
    private const int ProtectorCount = 15;
    private const float SpawnInterval = 2;
    private const int FramesPerPush = 2;
    private const float PushWeight = 10;
    private const float MaxPushSpeed = 8;
    private const float MonsterRadius = 1;

    private float _prevRatio;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        Type = CharacterType.Elite_Object;
        _prevRatio = 1;
    }

    /// <summary>Starts spawning a monster every few seconds.</summary>
    public void StartMonsterSpawn()
    {
        if (Battle is IArsenalBattle battle)
            StartRoutine(SpawnMonsters(battle));
    }

    public override void Move() { }

    public override bool Damaged(DamageInfo hit)
    {
        if (!base.Damaged(hit))
            return false;
        var ratio = Stats.HealthShare;
        if (_prevRatio - ratio < 0.5f)
            return true;
        (Battle as IArsenalBattle)?.SpawnChestProtector(Position, ProtectorCount);
        _prevRatio = ratio;
        return true;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        StopAllRoutines();
        base.Dead(attacker, damageInfo, isReward);
        (Battle as IArsenalBattle)?.MinusObjectCount(1);
    }

    protected override void LateStep()
    {
        if (!IsDead && World.Frame % FramesPerPush == 0 && Battle is { } battle && !battle.IsBattleStop())
            PushNearbyMonsters(battle);
    }

    protected override void ContactEnter(Collider other) => KnockBackHero(other);

    private IEnumerator<Wait> SpawnMonsters(IArsenalBattle battle)
    {
        while (battle.BattleRemainTime > 0)
        {
            while (battle.IsBattleStop())
                yield return Wait.Frame;
            var position = battle.GetBattleModeSpawnPosition(Position, CharacterType.Monster_Normal, 5, 10, true);
            battle.SpawnLogic(battle.BattleLevel, battle.BattleWaveLevel, position, CharacterType.Monster_Normal, 1);
            yield return Wait.Seconds(SpawnInterval);
        }
    }

    private void PushNearbyMonsters(IBattle battle)
    {
        var minDistance = BodyWidth + MonsterRadius;
        foreach (var monster in battle.Enemies)
        {
            var distance = Flat.DistanceSquared(monster.Position, Position);
            if (distance >= minDistance * minDistance || monster.IsDead || monster.CheckIsFixedObject())
                continue;
            distance = MathF.Sqrt(distance);
            var direction = distance < 0.001f
                ? Flat.Direction(World.Random.Range(0f, 360))
                : Flat.OnGround(monster.Position - Position) / distance;
            var overlap = distance < 0.001f ? minDistance / 2 : minDistance - distance;
            monster.Object.Position += direction * (World.DeltaTime * Math.Min(MaxPushSpeed, overlap * PushWeight));
        }
    }
}
