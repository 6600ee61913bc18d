using Engine.Physics;
using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>The chest that the hero defends: every monster that touches it costs it one of its few hit points.</summary>
public sealed class GoldTempleChest : Character
{
    private const int MaxHp = 10;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        Stats.AddBaseStat(StatType.Hp, MaxHp);
        OffscreenIndicator = "Play_Icon_Chest";
    }

    public override bool Damaged(DamageInfo hit)
    {
        Animator.Flinch();
        Stats.CurrentHp -= 1;
        if (Stats.CurrentHp <= 0)
            Dead(Battle?.Player, null, true);
        return true;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        IsDead = true;
        Animator.Play(Motion.Death);
        Battle?.EndGame(false, false, 1);
    }

    protected override void FrameStep() { }

    protected override void ContactEnter(Collider other)
    {
        if (IsDead || other.Object.Tag != BattleLayers.EnemyTag || other.Object.Get<Monster>() is not { IsDead: false } monster)
            return;
        Damaged(new DamageInfo(monster, SkillName.None, SkillAttribute.None, 1, 0,
            monster.GetSkillUniqueId(), true, monster.Position, true, isTrueDamage: true));
        monster.KnockBack(null, monster.Position - Position, monster.AttackPause / 2, true);
        monster.Touch(this);
    }
}

/// <summary>The scarecrow. On the training island each defeat makes it, and the hero, a level stronger.</summary>
public sealed class TrainingDungeonBoss : Monster
{
    private Vector3 _startPosition;

    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        _startPosition = Position;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (Battle is not { BattleContents: BattleContents.TrainingIsland } battle)
        {
            base.Dead(attacker, damageInfo, isReward);
            return;
        }
        battle.Player?.LevelUp();
        ReturnStronger(battle);
    }

    /// <summary>Neither it nor the hero can walk here, so a push would take it out of his reach for good.</summary>
    protected override void LateStep() => Object.Position = _startPosition;
}

/// <summary>One of the four stones that bound the field of the main stage until they are broken.</summary>
public sealed class MonsterObelisk : Monster
{
    private const float StunTime = 3;
    private const float LineEnd = 1.5f;

    private static readonly SKColor LineColor = new(0xAA, 0x50, 0xFF);

    /// <summary>Its place among the four, and its hit points.</summary>
    public void SetObelisk(int index, BigNumber hp)
    {
        Stats.SetBaseStat(StatType.Hp, hp);
        var line = Get<LineView>() ?? Object.Add<LineView>();
        (line.Order, line.StartWidth, line.EndWidth, line.StartColor, line.EndColor) = (-1, 0.16f, 0.06f, LineColor, LineColor.WithAlpha(0x60));
        line.SetPoints(Position, Flat.Direction(45 + 90 * index) * LineEnd);
    }

    public override void Move() { }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead || Battle is not { IsBattleStart: true } battle)
            return;
        var position = Position;
        base.Dead(attacker, damageInfo, isReward);
        if (isReward)
        {
            var experience = battle.Player is { } hero ? battle.GetNeedPlayerExp(hero.PlayerState.Level).ToInt() / 2 : 0;
            battle.DropExp(position, experience, true, true);
            battle.DropItem(DropItemType.LifeOrb, position, 1, true, true);
            (battle as IStageBattle)?.RemoveObelisk(this, true);
        }
        StunAll(battle, attacker, position);
    }

    private static void StunAll(IBattle battle, Character? attacker, Vector3 position)
    {
        for (var i = battle.Enemies.Count - 1; i >= 0; i--)
            battle.Enemies[i].AddCCState(attacker, SkillEffectName.Debuff_Stun, StunTime);
        SkillVisuals.Show("fx_AllStun", position);
    }
}
