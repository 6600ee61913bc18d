namespace Quorvane
{
    /// <summary>Each exploding curse strengthens its owner for a while, and may drop a seed that does so again.</summary>
    public sealed class DarkSeed : SkillController
    {
        /// <summary>Seeds still on the field.</summary>
        public readonly List<DarkSeed_Projectile> ExistSeeds = [];

        public void CurseExploded(Character target)
        {
            StrengthenOwner();
            Drop(Flat.OnGround(target.Position));
        }

        public void StrengthenOwner() => GrantBuff(SkillEffectName.Buff_DarkSeed, StatType.Attack_Mult, 1);

        public void Drop(Vector3 position)
        {
            if (CheckTriggerChance() && ExistSeeds.Count < OwnStat(StatType.None)
                && Spawn("DarkSeed_Projectile", position)?.Get<DarkSeed_Projectile>() is { } seed)
                ExistSeeds.Add(seed);
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>Comes to rest, then flies to its owner when he is near, or at once while he can't walk.</summary>
    public sealed class DarkSeed_Projectile : Skill
    {
        private const float Gravity = 10;
        private const float AttractionRange = 3;
        private const float BackStepDistance = 1.5f;
        private const float BackDuration = 0.1f;
        private const float Acceleration = 50;
        private const float CollectDistance = 0.5f;

        private bool _isAtRest;

        protected override void Activated()
        {
            base.Activated();
            _isAtRest = false;
            StartRoutine(Bounce());
        }

        protected override void FixedStep()
        {
            if (!_isAtRest || Owner.Battle is not { MoveMode: false } && Vector3.Distance(Object.Position, Owner.Position) >= AttractionRange)
                return;
            _isAtRest = false;
            Unregister();
            StartRoutine(MoveToOwner());
        }

        protected override void Deactivated()
        {
            Unregister();
            base.Deactivated();
        }

        private void Unregister() => FindSkill<DarkSeed>()?.ExistSeeds.Remove(this);

        private IEnumerator<Wait> Bounce()
        {
            var groundHeight = Object.Position.Y;
            var velocity = new Vector3(World.Random.Range(-2f, 2f), World.Random.Range(3f, 4f), World.Random.Range(-2f, 2f));
            for (var bounces = 0; bounces < 2;)
            {
                yield return Wait.Frame;
                velocity.Y -= Gravity * MovementDeltaTime;
                Object.Position += velocity * (2 * MovementDeltaTime);
                if (Object.Position.Y > groundHeight)
                    continue;
                Object.Position = Object.Position with { Y = groundHeight };
                velocity.Y *= -0.5f;
                bounces++;
            }
            _isAtRest = true;
        }

        private IEnumerator<Wait> MoveToOwner()
        {
            var start = Object.Position;
            var offset = start - Owner.Position;
            var backPosition = start + (offset.Length() > 1e-5f ? Vector3.Normalize(offset) : Vector3.Zero) * BackStepDistance;
            for (var elapsed = 0f; elapsed < BackDuration; elapsed += MovementDeltaTime)
            {
                Object.Position = Vector3.Lerp(start, backPosition, elapsed / BackDuration);
                yield return Wait.Frame;
            }
            for (var speed = 0f; Vector3.Distance(Object.Position, Owner.Position) > CollectDistance; speed += Acceleration * MovementDeltaTime)
            {
                Object.Position = Flat.MoveTowards(Object.Position, Owner.Position, speed * MovementDeltaTime);
                yield return Wait.Frame;
            }
            FindSkill<DarkSeed>()?.StrengthenOwner();
            InactiveSkillObject(true);
        }
    }
}
