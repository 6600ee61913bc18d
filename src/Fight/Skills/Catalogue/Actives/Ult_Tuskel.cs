namespace Quorvane
{
    /// <summary>The hero's ultimate: damages enemies around him, knocks them back, and speeds up his weapons for a while.</summary>
    public sealed class Ult_Tuskel : UltimateSkill
    {
        public override void Unleash()
        {
            UseSkill(new SkillCast("Tuskel_Ultimate", TargetFindType.None) { IsNoCooltime = true });
            ApplyTimedStat(SkillEffectType.Buff, SkillEffectName.Buff_Passion, Owner, StatType.Weapon_AttackSpeed);
        }
    }
}

namespace Quorvane.Skills
{
    public sealed class Ult_Tuskel_Area : AoeSkill
    {
        public override bool IsNotCritical => true;

        protected override SFXType? StartSound => SFXType.ult_tuskel;

        protected override void InitSkillValues() => InactiveTime = 0.25f;

        protected override void OnHitSuccess(Character target)
        {
            base.OnHitSuccess(target);
            var offset = Flat.OnGround(target.Position - Object.Position);
            target.KnockBack(Owner, offset, SkillData.GetTotalStat(StatType.Knockback, Level, Owner), true);
            if (target is Monster monster)
                monster.MoveElapsedTime = 0;
        }
    }
}
