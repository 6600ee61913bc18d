using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Blinks faster and faster once it has reached the hero, then blows itself up. So does its corpse.</summary>
public sealed class Monster_Bomberman : Monster
{
    private const float BlinkDuration = 2;
    private const float FirstFrequency = 1;
    private const float LastFrequency = 9;

    private bool _isBlinking;
    private float _elapsed;
    private float _phase;

    public override void ResetState()
    {
        base.ResetState();
        (_isBlinking, _elapsed, _phase) = (false, 0, 0);
        animator.Flash = default;
    }

    public override void Attack() => _isBlinking = true;

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (isDead)
            return;
        base.Dead(attacker, damageInfo, isReward);
        // Only a dead one explodes: its neighbours' bombs would set it off again.
        if (isDead)
            GetSkillController(SkillName.Monster_Bomb)?.Activate_PassiveEffect(Position);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!_isBlinking || isDead)
            return;
        _elapsed += World.DeltaTime;
        _phase += World.DeltaTime * float.Lerp(FirstFrequency, LastFrequency, Math.Min(_elapsed / BlinkDuration, 1)) * MathF.Tau;
        animator.Flash = SKColors.White.WithAlpha((byte)(255 * (MathF.Sin(_phase) * 0.5f + 0.5f)));
        if (_elapsed >= BlinkDuration)
            Dead(this, null, true);
    }
}

/// <summary>Plays once it has reached the hero; its song strengthens the monsters around it.</summary>
public sealed class Monster_Bard : Monster
{
    public override void Attack()
    {
        isAttackAnimation = true;
        animator.Trigger("Attack");
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        (GetSkillController(SkillName.Monster_BardBuff) as Monster_BardBuff)?.Play(isAttackAnimation && !isDead);
    }
}

/// <summary>Blocks its first hits.</summary>
public sealed class Monster_Shielder : Monster
{
    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        stats.SetHitBlock(IsEliteMonster ? 50 : 10, false);
    }
}

/// <summary>Calls skeletons to its side.</summary>
public sealed class Monster_Necromancer : Monster
{
    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        (GetSkillController(SkillName.Summon) as ISummoner)?.SetSummonData(MonsterKey.Monster_Skeleton, IsEliteMonster ? 8 : 4);
    }
}

/// <summary>Every other ordinary one has lost its pickaxe.</summary>
public sealed class Monster_MinerZombie : Monster
{
    protected override void Activated()
    {
        if (type == CharacterType.Monster_Normal && World.Random.Range(0, 2) == 0)
            animator.HiddenParts = PartKind.Weapon;
    }
}

/// <summary>A chest with teeth. In the gold temple it is after the other chest, not after the hero.</summary>
public sealed class Mimic : Monster
{
    protected override void FrameStep()
    {
        if (Battle is IGoldTempleBattle { GoldTempleChest: { isDead: false } chest })
            target = chest;
        base.FrameStep();
    }
}
