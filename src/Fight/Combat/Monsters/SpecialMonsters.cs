using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Blinks faster and faster once it reaches the hero, then explodes. Killing it sets it off too.</summary>
public sealed class MonsterBomberman : Monster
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
        Animator.Flash = default;
    }

    public override void Attack() => _isBlinking = true;

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        base.Dead(attacker, damageInfo, isReward);
        // Explode only if dead, or neighbors' bombs would set it off again. Without an attacker,
        // the battle is clearing the field, which must not harm a hero who has just won or revived.
        if (IsDead)
            FindSkill<Monster_Bomb>()?.Explode(Position, isHarmful: attacker is not null);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!_isBlinking || IsDead)
            return;
        _elapsed += World.DeltaTime;
        _phase += World.DeltaTime * float.Lerp(FirstFrequency, LastFrequency, Math.Min(_elapsed / BlinkDuration, 1)) * MathF.Tau;
        Animator.Flash = SKColors.White.WithAlpha((byte)(255 * (MathF.Sin(_phase) * 0.5f + 0.5f)));
        if (_elapsed >= BlinkDuration)
            Dead(this, null, true);
    }
}

/// <summary>Plays once it has reached the hero; its song strengthens the monsters around it.</summary>
public sealed class MonsterBard : Monster
{
    public override void Attack()
    {
        IsAttackAnimation = true;
        Animator.Play(Motion.Strike);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        // Finishes each chord, then plays the next one or follows a hero who moved away.
        if (IsAttackAnimation && Animator.Motion != Motion.Strike)
        {
            if (Target.Exists() && !CheckDistance(AttackRange, Target))
                StopAttack();
            else
                Attack();
        }
        FindSkill<Monster_BardBuff>()?.IsPlaying = IsAttackAnimation && !IsDead;
    }
}

/// <summary>Blocks its first hits.</summary>
public sealed class MonsterShielder : Monster
{
    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        Stats.SetHitBlock(IsEliteMonster ? 50 : 10, false);
    }
}

/// <summary>Summons skeletons.</summary>
public sealed class MonsterNecromancer : Monster
{
    public override void InitCharacter(CharacterType type, int key)
    {
        base.InitCharacter(type, key);
        FindSkill<Summon>()?.SetSummonData(MonsterKey.Monster_Skeleton, IsEliteMonster ? 8 : 4);
    }
}

/// <summary>Half of the ordinary ones have no pickaxe.</summary>
public sealed class MonsterMinerZombie : Monster
{
    protected override void Activated()
    {
        if (Type == CharacterType.Monster_Normal && World.Random.Range(0, 2) == 0)
            Animator.HiddenParts = PartKind.Weapon;
    }
}

/// <summary>A chest with teeth. In the gold temple it is after the other chest, not after the hero.</summary>
public sealed class Mimic : Monster
{
    protected override void FrameStep()
    {
        if (Battle is IGoldTempleBattle { GoldTempleChest: { IsDead: false } chest })
            Target = chest;
        base.FrameStep();
    }
}
