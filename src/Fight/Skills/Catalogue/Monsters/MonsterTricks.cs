namespace Quorvane;

/// <summary>Hides its owner from targeting until it nears its target, touches a fighter or attacks.</summary>
public sealed class Monster_Stealth : SkillController, ITouched
{
    private const float HiddenOpacity = 0.3f;
    private const float RevealDistance = 5;

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Stealth, owner) is null)
            return;
        owner.SetOpacity(HiddenOpacity);
        ApplySkillStat(owner, StatType.MoveSpeed_Mult, forceApply: true);
    }

    public void Touched(Character opponent) => Reveal();

    public void Reveal()
    {
        if (!Owner.ExistBuff(SkillEffectName.Buff_Stealth))
            return;
        RemoveEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_Stealth, Owner);
        RemoveSkillStat(Owner);
        Owner.SetOpacity(1);
    }

    protected override void FixedStep()
    {
        if (Owner.Target.Exists() && Vector3.DistanceSquared(Owner.Target.Position, Owner.Position) < RevealDistance * RevealDistance)
            Reveal();
    }
}

/// <summary>Each hit taken stacks a buff.</summary>
public sealed class Monster_Berserk : SkillController, ITakesHit
{
    public void HitTaken(DamageInfo hit)
    {
        if (SetEffectSkill(SkillEffectType.Buff, SkillEffectName.Buff_HitBerserk, Owner, 1, true) is { } buff)
            ApplySkillStatAll(Owner, buff.Count, true);
    }
}

/// <summary>Explodes, dealing full damage to other monsters but only a fraction to the hero.</summary>
public sealed class Monster_Bomb : SkillController
{
    private const float HeroDamageShare = 0.1f;
    private const float PushTime = 0.5f;

    private readonly List<Character> _nearby = [];

    public void Explode(Vector3 position, bool isHarmful)
    {
        if (Battle is not { } battle)
            return;
        var radius = GetSkillSize(0).X / 2;
        SkillVisuals.Show("Monster_BombExplosion", position, radius * 2);
        if (!isHarmful)
            return;
        battle.EnemyFinder.GetNearbyEnemiesNonAlloc(position, radius, _nearby);
        foreach (var monster in _nearby)
        {
            if (monster.IsDead)
                continue;
            monster.KnockBack(Owner, monster.Position - position, PushTime);
            monster.Damaged(CreateBlastHit(position, 1));
        }
        if (battle.Player is { IsDead: false } hero && Flat.Distance(hero.Position, position) <= radius + hero.BodyWidth / 2)
            hero.Damaged(CreateBlastHit(position, HeroDamageShare));
    }

    private DamageInfo CreateBlastHit(Vector3 position, float damageShare) =>
        new(Owner, SkillData.SkillKey, SkillData.SkillAttribute, GetSkillDamage() * damageShare, 0, Owner.GetSkillUniqueId(), true, position, false)
        {
            IsAoeAttack = SkillData.HasTag(SkillTag.AOE),
        };
}
