namespace Quorvane.Battle;

/// <summary>Steers an arena hero towards, around and away from the other one, as a player would.</summary>
public sealed class PvpPlayerAI(Player owner, Character opponent) : Component
{
    private const float EngageRatio = 0.9f;
    private const float ResumeRatio = 1.15f;
    private const float TooCloseRatio = 0.45f;
    private const float CircleRatio = 0.75f;
    private const float UltimateUseRangeRatio = 1.5f;
    private const float MinActionTime = 0.35f;
    private const float MaxActionTime = 1.1f;
    private const float ApproachAngleJitter = 18;

    /// <summary>Of circling, holding and backing off.</summary>
    private static readonly int[] EngageActionWeights = [55, 30, 15];

    private AIState _state;
    private float _actionTimer;
    private float _strafeSign = 1;
    private float _jitterAngle;

    private enum AIState
    {
        Approach,
        Strafe,
        Hold,
        Backoff,
    }

    protected override void FrameStep()
    {
        if (owner.Battle is not { } battle || battle.IsBattleStop() || owner.IsDead || opponent.IsDead || owner.IsCCStopMove || owner.IsPlayingUltimate)
        {
            owner.StopWalking();
            return;
        }
        // Players time their ultimate better, so an AI opponent charges faster. Then an equal one still wins half the matches.
        if (owner.Type == CharacterType.Player_Enemy)
            owner.AddRageSeconds(World.DeltaTime, true);
        var offset = Flat.OnGround(opponent.Position - owner.Position);
        var distance = offset.Length();
        var range = Math.Max(0.5f, owner.GetAttackRange());
        Decide(distance, range);
        Steer(distance > 0.001f ? offset / distance : Vector3.UnitZ, distance, range);
        if (distance <= range * UltimateUseRangeRatio && owner.GetRageShare() >= 1)
            owner.UseUltimateSkill();
    }

    protected override void Deactivated() => owner.StopWalking();

    private void Decide(float distance, float range)
    {
        _actionTimer -= World.DeltaTime;
        var isNear = distance <= range * (_state == AIState.Approach ? EngageRatio : ResumeRatio);
        if (_actionTimer > 0 && isNear == (_state != AIState.Approach))
            return;
        _actionTimer = World.Random.Range(MinActionTime, MaxActionTime);
        _jitterAngle = World.Random.Range(-ApproachAngleJitter, ApproachAngleJitter);
        _strafeSign = World.Random.Chance(0.5f) ? -1 : 1;
        _state = !isNear ? AIState.Approach
            : distance <= range * TooCloseRatio ? AIState.Backoff
            : AIState.Strafe + Gambler.GetRandomIndex(EngageActionWeights);
    }

    private void Steer(Vector3 toOpponent, float distance, float range)
    {
        switch (_state)
        {
            case AIState.Approach:
                owner.Walk(Flat.Direction(Flat.YawOf(toOpponent) + _jitterAngle));
                break;
            case AIState.Strafe:
                var closer = Math.Clamp(distance / (CircleRatio * range) - 1, -0.6f, 0.6f);
                owner.Walk(Vector3.Normalize(closer * toOpponent + _strafeSign * new Vector3(toOpponent.Z, 0, -toOpponent.X)));
                break;
            case AIState.Backoff:
                owner.Walk(-toOpponent);
                break;
            default:
                owner.StopWalking();
                break;
        }
    }
}
