namespace Quorvane
{
    /// <summary>Lobs a stream of gusts all around; the later ones are larger and hit harder.</summary>
    public sealed class WindBombardment : SkillController
    {
        private const float RangeFactor = 1.5f;
        private const float LowestArc = 4;
        private const float FanPause = 0.1f;

        protected override void FrameStep()
        {
            base.FrameStep();
            if (!CheckSkillAvailable())
                return;
            SetCooltime();
            // All charges go with this cast: while some are left, a cooldown doesn't start anew.
            var fans = remainDoubleAttackCount + 1;
            remainDoubleAttackCount = 0;
            StartRoutine(LaunchFans(fans));
        }

        public override void Activate_PassiveEffect() => StartRoutine(LaunchFanMissiles());

        private IEnumerator<Wait> LaunchFans(int fans)
        {
            yield return Wait.Through(LaunchFanMissiles());
            for (; fans > 1; fans--)
            {
                yield return Wait.Seconds(FanPause);
                StartRoutine(LaunchFanMissiles());
            }
        }

        private IEnumerator<Wait> LaunchFanMissiles()
        {
            var duration = GetSkillDuration();
            var missiles = Math.Max(1, duration / skillData.GetSkillDamageInterval(level, owner)) + GetSkillStat(StatType.SkillCount_Flat);
            var count = Math.Max(1, (int)(missiles * (GetSkillStat(StatType.SkillCount_Mult) + 1)));
            var uniqueID = owner.GetSkillUniqueID();
            for (var i = 0; i < count; i++)
            {
                Launch(duration / count * i, uniqueID);
                yield return Wait.Seconds(duration / count);
            }
        }

        private void Launch(float elapsed, int uniqueID)
        {
            var (from, to) = (Object.Position, GetRandomRangePosition(GetSkillRange() * RangeFactor));
            var shot = new SkillShot("WindBombardment_Projectile", from, skillData.GetSkillDamage(owner, level, elapsed))
            {
                Angle = SkillManager.CalculateBaseAngle(from, to), UniqueID = uniqueID,
            };
            if (CreateSkillObejct(shot)?.Get<WindBombardment_Projectile>() is not { } missile)
                return;
            missile.SetSize(elapsed);
            missile.SetParabolaValue(from, to, null, Math.Max(LowestArc, Vector3.Distance(from, to) / 2), 0, true, false);
        }
    }
}

namespace Quorvane.Skills
{
    public sealed class WindBombardment_Projectile : Parabola_Projectile
    {
        private float createdElapsedTime;

        private float Growth => 1 + owner.stats.GetStat(StatType.Sustained_DurationSize_Mult).ToFloat() * createdElapsedTime;

        /// <summary>The longer the stream has lasted, the larger its gusts.</summary>
        public void SetSize(float elapsedTime)
        {
            createdElapsedTime = elapsedTime;
            Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner) * Growth;
        }

        protected override void InitSkillValues()
        {
            skillSize = SizeAt(0);
            isProjectileTypeSkill = isPiercingProjectile = isGuidedProjectile = false;
            isNoDamageProjectile = isNoTargetProjectile = true;
        }

        protected override void Activated()
        {
            base.Activated();
            PlaySound(SFXType.skill_miss_01);
        }

        protected override void OnHitSuccess(Character? enemy)
        {
            base.OnHitSuccess(enemy);
            var burst = GetSkillController()!.CreateSkillObejct(
                new SkillShot("WindBombardment_Projectile_Explosion", Flat.OnGround(Object.Position), damage.damage) { UniqueID = uniqueID });
            if (burst is not null)
                burst.LocalScale = skillData.GetSkillSize(skillData.size[1], level, owner) * Growth;
        }
    }

    public sealed class WindBombardment_Projectile_Explosion : BurstArea
    {
        protected override int SizeEntry => 1;

        protected override void Activated()
        {
            base.Activated();
            PlaySound(SFXType.SpawnStart);
        }
    }
}
