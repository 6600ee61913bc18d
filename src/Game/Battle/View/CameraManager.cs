namespace Quorvane.Battle;

/// <summary>
/// Moves the camera: follows the hero, leans towards his aim and towards bosses, and zooms out as enemies multiply. Its
/// object is the rig; below it are the shaker and the camera.
/// </summary>
public sealed partial class CameraManager : Component, IBattleCamera
{
    private const float MinView = 8;
    private const float MaxView = 28;
    private const float CloseUpView = 10;
    private const float ViewPerRange = 2.2f;
    private const float FreeMoveFactor = 1.25f;
    private const float FollowView = 7.2f;
    private const float FollowSpeed = 8;
    private const float ZoomSpeed = 6;
    private const float LookAheadSpeed = 2;
    private const float HeroOffset = 3;

    /// <summary>How far up the field the camera looks when the hero stands at the bottom.</summary>
    private const float LookAhead = 8;

    /// <summary>How far from the middle the camera follows, as a share of the field's size. With much less, heroes at the edge leave the view.</summary>
    private const float FollowLimit = 0.47f;

    private const float DragLimit = 12;

    private const float DesignAspect = 9 / 16f;

    /// <summary>That of the tallest phones, 9:21.</summary>
    private const float NarrowestAspect = 3 / 7f;

    private static readonly Vector3 IdleCameraPosition = new(0, 30, -50);
    private static readonly Vector3 BattleCameraPosition = new(0, 70, -70);

    private Character? _target;
    private (Character A, Character B)? _midpointTargets;
    private float _lookAhead;
    private float _baseView;
    private bool _isCloseUp;
    private Vector3 _positionBeforeCloseUp;

    /// <summary>Null without a window.</summary>
    public static CameraManager? Instance
    {
        get => Session.State<Holder<CameraManager>>().Value is { } camera && camera.Exists() ? camera : null;
        private set => Session.State<Holder<CameraManager>>().Value = value;
    }

    public Camera MainCamera { get; private set; } = null!;

    /// <summary>Whether it is panning behind the lobby.</summary>
    public bool IsPanning => _panRoutine is { IsRunning: true };

    private static Vector3 IdleRigPosition => new(0, 0, 2 - 3 * Math.Clamp((Camera.Aspect - NarrowestAspect) / (DesignAspect - NarrowestAspect), 0, 1));

    private SceneObject Shaker { get; set; } = null!;

    /// <summary>Builds the camera rig in a world.</summary>
    public static CameraManager Create(World world)
    {
        var rig = world.Create("CameraRig");
        var shaker = rig.AddChild("Shaker");
        var camera = new CameraManager { Shaker = shaker, MainCamera = shaker.AddChild("MainCamera").Add<Camera>() };
        rig.Add(camera);
        rig.IsActive = true;
        return camera;
    }

    public Vector2 ToView(Vector3 position) => MainCamera.ToView(position);

    /// <summary>The zoom that shows a range.</summary>
    public static float ConvertRangeToFov(float range) => range * 0.9f;

    public void ResetCamPos()
    {
        StopCameraEffects();
        (_target, _midpointTargets, _isCloseUp) = (null, null, false);
        ClearLookTarget(true);
        SetCameraZoom(5, true);
        Object.Position = IdleRigPosition;
        Shaker.LocalPosition = _aimOffset = Vector3.Zero;
        _lookAhead = 0;
        _isAiming = false;
    }

    /// <summary>Follows a fighter from now on.</summary>
    public void SetTarget(Character? target)
    {
        _panRoutine?.Stop();
        (_target, _midpointTargets) = (target, null);
    }

    /// <summary>Keeps two fighters in view.</summary>
    public void SetMidpointTargets(Character a, Character b) => (_target, _midpointTargets) = (null, (a, b));

    public void SetCameraZoom(float zoom, bool isImmediate)
    {
        var view = zoom * ViewPerRange * Math.Max(1, DesignAspect / Camera.Aspect);
        _baseView = Math.Clamp(BattleManager.Instance?.MoveMode == true ? view * FreeMoveFactor : view, MinView, MaxView);
        if (isImmediate)
            MainCamera.HalfHeight = _baseView;
    }

    /// <summary>Lets the player look around in the field behind the lobby.</summary>
    public void Drag(Vector3 offset)
    {
        if (_target is not null || _midpointTargets is not null)
            return;
        _panRoutine?.Stop();
        var position = Object.Position + offset;
        Object.Position = new Vector3(Math.Clamp(position.X, -DragLimit, DragLimit), position.Y, Math.Clamp(position.Z, -DragLimit, DragLimit));
    }

    /// <summary>Goes to the fighter, who may stand far from where the camera looks, and back.</summary>
    public void ToggleCloseUp(bool closeUp, Character fighter)
    {
        if (!_isCloseUp)
            _positionBeforeCloseUp = Object.Position;
        Object.Position = closeUp ? Flat.OnGround(fighter.Position) : _positionBeforeCloseUp;
        _isCloseUp = closeUp;
        MainCamera.HalfHeight = closeUp ? CloseUpView : GetDesiredView(BattleManager.Instance);
    }

    protected override void Wake()
    {
        Instance = this;
        ResetCamPos();
    }

    protected override void LateStep()
    {
        if (BattleManager.Instance is not { } battle)
            return;
        var seconds = World.DeltaTime;
        var isIdle = battle.BattleContents == BattleContents.IdleStage;
        PlaceCamera(isIdle, seconds);
        if (_target is { Type: CharacterType.Player } && battle.IsInit && !isIdle)
            SetCameraZoom(FollowView, false);
        LeanToAim(isIdle ? null : battle, seconds);
        LeanToLookTarget(isIdle ? null : battle, seconds);
        Follow(battle, seconds);
        var view = _isCloseUp ? CloseUpView : GetDesiredView(battle);
        MainCamera.HalfHeight = Ease(MainCamera.HalfHeight, view, ZoomSpeed, _isCloseUp ? World.RealDeltaTime : seconds);
        Shaker.LocalPosition = _shakeOffset;
    }

    private static float EaseFactor(float speed, float seconds) => 1 - MathF.Exp(-speed * seconds);

    private static float Ease(float from, float to, float speed, float seconds) => from + (to - from) * EaseFactor(speed, seconds);

    private static Vector3 Ease(Vector3 from, Vector3 to, float speed, float seconds) => from + (to - from) * EaseFactor(speed, seconds);

    private void PlaceCamera(bool isIdle, float seconds)
    {
        MainCamera.IsOrthographic = !isIdle;
        if (isIdle)
        {
            (MainCamera.Object.LocalPosition, MainCamera.Pitch, MainCamera.FieldOfView) = (IdleCameraPosition, 30, 20);
            return;
        }
        MainCamera.Object.LocalPosition = Ease(MainCamera.Object.LocalPosition, BattleCameraPosition, 5, seconds);
        MainCamera.Pitch = Ease(MainCamera.Pitch, 45, 5, seconds);
    }

    private void Follow(BattleManager battle, float seconds)
    {
        if (_target is { } target && target.Exists())
        {
            _lookAhead = Ease(_lookAhead, LookAheadOf(target, battle), LookAheadSpeed, seconds);
            Object.Position = Ease(Object.Position,
                FollowPositionOf(target, battle) + new Vector3(0, 0, _lookAhead) + _lookOffset + _aimOffset, FollowSpeed, seconds);
        }
        else if (_midpointTargets is ({ } a, { } b))
            Object.Position = Ease(Object.Position, Flat.OnGround(a.Position + b.Position) / 2 + new Vector3(0, 0, HeroOffset), FollowSpeed, seconds);
    }

    /// <summary>At the edge of the field the camera stays a little behind.</summary>
    private static Vector3 FollowPositionOf(Character target, BattleManager battle)
    {
        var position = Flat.OnGround(target.Position);
        var limit = FollowLimit * battle.MoveLimitRange;
        if (battle.IsMainBattleMode && position.LengthSquared() > limit * limit)
            position *= limit / position.Length();
        return new Vector3(position.X, 0, Math.Min(position.Z, 0.7f * battle.MoveLimitRange) - HeroOffset);
    }

    /// <summary>How far to look ahead; 0 once the newest boss is well below the target, where the panel would hide it.</summary>
    private static float LookAheadOf(Character target, BattleManager battle)
    {
        if (!battle.IsBottomLocated)
            return 0;
        var boss = battle.Enemies.FindLast(static enemy => enemy.Type == CharacterType.Monster_Boss);
        return boss is null ? LookAhead : Math.Clamp(LookAhead + boss.Position.Z - target.Position.Z, 0, LookAhead);
    }

    private float GetDesiredView(BattleManager? battle)
    {
        var view = _baseView + _zoomOffset;
        if (battle is not null)
            view += CrowdView(battle.Enemies.Count) + DangerView(battle.Enemies);
        return Math.Clamp(view, MinView, MaxView) * MidpointFactor();
    }

    private static float CrowdView(int enemies) => 3 * Math.Clamp((enemies - 30) / 70f, 0, 1);

    private float DangerView(List<Character> enemies)
    {
        if (_target is null)
            return 0;
        var nearCount = 0;
        foreach (var enemy in enemies)
            nearCount += Vector3.DistanceSquared(enemy.Position, _target.Position) <= 9 ? 1 : 0;
        return -Math.Clamp((nearCount - 5) / 10f, 0, 1);
    }

    private float MidpointFactor() =>
        _midpointTargets is ({ } a, { } b) ? 0.6f + 0.4f * Math.Clamp((Flat.Distance(a.Position, b.Position) - 3) / 9, 0, 1) : 1;
}
