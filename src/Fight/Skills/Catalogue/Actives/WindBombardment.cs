namespace Quorvane
{
    /// <summary>Lobs a stream of gusts all around. <c>Sustained_DurationSize_Mult</c> makes later ones larger.</summary>
    public sealed class WindBombardment : SkillController
    {
        private const float RangeFactor = 1.5f;
        private const float MinArcHeight = 4;
        private const float FanPause = 0.1f;

        public override CastSummary? CastSummary => DefaultCastSummary;

        /// <summary>Its duration sets the count.</summary>
        public override bool IsChangedBy(StatType projectileStat) => projectileStat != StatType.Projectile_SkillCount_Flat && base.IsChangedBy(projectileStat);

        public override int GetSkillCount()
        {
            var missiles = Math.Max(1, GetSkillDuration() / SkillData.GetSkillDamageInterval(Level, Owner)) + GetSkillStat(StatType.SkillCount_Flat);
            return Math.Max(1, (int)(missiles * (GetSkillStat(StatType.SkillCount_Mult) + 1)));
        }

        protected override void FrameStep()
        {
            base.FrameStep();
            if (!IsReady)
                return;
            SetCooltime();
            StartRoutine(LaunchFans(1 + ConsumeDoubleAttacks()));
        }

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
            var (duration, count) = (GetSkillDuration(), GetSkillCount());
            var uniqueId = Owner.GetSkillUniqueId();
            // The next arena round mustn't begin with the rest of it.
            for (var i = 0; i < count && Battle is { IsBattleStart: true }; i++)
            {
                Launch(duration / count * i, uniqueId);
                yield return Wait.Seconds(duration / count);
            }
        }

        private void Launch(float elapsed, int uniqueId)
        {
            var (startPos, endPos) = (Object.Position, GetRandomRangePosition(GetSkillRange() * RangeFactor));
            var shot = new SkillShot("WindBombardment_Projectile", startPos, SkillData.GetSkillDamage(Owner, Level, elapsed))
            {
                Angle = SkillManager.CalculateBaseAngle(startPos, endPos),
                UniqueId = uniqueId,
            };
            if (CreateSkillObject(shot)?.Get<WindBombardment_Projectile>() is not { } missile)
                return;
            missile.SetSize(elapsed);
            missile.SetParabolaValue(startPos, endPos, null, ParabolaProjectile.GetHeightValue(MinArcHeight, startPos, endPos), 0, true, false);
        }
    }
}

namespace Quorvane.Skills
{
    public sealed class WindBombardment_Projectile : ParabolaProjectile
    {
        private float _createdElapsedTime;

        private float Growth => 1 + Owner.Stats.GetStat(StatType.Sustained_DurationSize_Mult).ToFloat() * _createdElapsedTime;

        /// <summary>Scales the gust by how long the stream has lasted.</summary>
        public void SetSize(float elapsedTime)
        {
            _createdElapsedTime = elapsedTime;
            Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner) * Growth;
        }

        protected override SFXType? StartSound => SFXType.skill_miss_01;

        protected override void InitSkillValues() => IsNoDamageProjectile = IsNoTargetProjectile = true;

        protected override void OnHitSuccess(Character? enemy)
        {
            var burst = GetSkillController()!.CreateSkillObject(
                new SkillShot("WindBombardment_Projectile_Explosion", Flat.OnGround(Object.Position), Damage.Damage) { UniqueId = UniqueId });
            burst?.LocalScale = SkillData.GetSkillSize(SkillData.Size[1], Level, Owner) * Growth;
        }
    }

    public sealed class WindBombardment_Projectile_Explosion : BurstArea
    {
        protected override int SizeIndex => 1;

        protected override SFXType? StartSound => SFXType.SpawnStart;
    }
}
