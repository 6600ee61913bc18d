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

    /// <summary>Aspect ratio the screens are designed for.</summary>
    private const float Upright = 9 / 16f;

    /// <summary>Aspect ratio of the tallest phones, 9:21.</summary>
    private const float Narrowest = 3 / 7f;

    private static readonly Vector3 IdlePlace = new(0, 30, -50);
    private static readonly Vector3 BattlePlace = new(0, 70, -70);

    private Character? _target;
    private (Character A, Character B)? _midpoint;
    private float _ahead;
    private float _baseView;
    private bool _isCloseUp;
    private Vector3 _beforeCloseUp;

    /// <summary>Null without a window.</summary>
    public static CameraManager? Instance
    {
        get => Session.State<Holder<CameraManager>>().Value is { } camera && camera.Exists() ? camera : null;
        private set => Session.State<Holder<CameraManager>>().Value = value;
    }

    public Camera MainCamera { get; private set; } = null!;

    /// <summary>Whether it is panning behind the lobby.</summary>
    public bool IsPanning => _moving is { IsRunning: true };

    /// <summary>The rig's place behind the lobby.</summary>
    private static Vector3 Middle => new(0, 0, 2 - 3 * Math.Clamp((Camera.Aspect - Narrowest) / (Upright - Narrowest), 0, 1));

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

    public Vector2 ToView(Vector3 place) => MainCamera.ToView(place);

    /// <summary>The zoom that shows a range.</summary>
    public static float ConvertRangeToFov(float range) => range * 0.9f;

    public void ResetCamPos()
    {
        StopCameraEffects();
        (_target, _midpoint, _isCloseUp) = (null, null, false);
        ClearLookTarget(true);
        SetCameraZoom(5, true);
        Object.Position = Middle;
        Shaker.LocalPosition = _aimOffset = Vector3.Zero;
        _ahead = 0;
        _isAiming = false;
    }

    /// <summary>Follows a fighter from now on.</summary>
    public void SetTarget(Character? target)
    {
        _moving?.Stop();
        (_target, _midpoint) = (target, null);
    }

    /// <summary>Keeps two fighters in view.</summary>
    public void SetMidpointTargets(Character a, Character b) => (_target, _midpoint) = (null, (a, b));

    public void SetCameraZoom(float zoom, bool isImmediate)
    {
        var view = zoom * ViewPerRange * Math.Max(1, Upright / Camera.Aspect);
        _baseView = Math.Clamp(BattleManager.Instance?.MoveMode == true ? view * FreeMoveFactor : view, MinView, MaxView);
        if (isImmediate)
            MainCamera.HalfHeight = _baseView;
    }

    /// <summary>Lets the player look around in the field behind the lobby.</summary>
    public void Drag(Vector3 way)
    {
        if (_target is not null || _midpoint is not null)
            return;
        _moving?.Stop();
        var place = Object.Position + way;
        Object.Position = new Vector3(Math.Clamp(place.X, -DragLimit, DragLimit), place.Y, Math.Clamp(place.Z, -DragLimit, DragLimit));
    }

    /// <summary>Goes to the fighter, who may stand far from where the camera looks, and back.</summary>
    public void ToggleCloseUp(bool closeUp, Character fighter)
    {
        if (!_isCloseUp)
            _beforeCloseUp = Object.Position;
        Object.Position = closeUp ? Flat.OnGround(fighter.Position) : _beforeCloseUp;
        _isCloseUp = closeUp;
        MainCamera.HalfHeight = closeUp ? CloseUpView : WantedView(BattleManager.Instance);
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
        var view = _isCloseUp ? CloseUpView : WantedView(battle);
        MainCamera.HalfHeight = Ease(MainCamera.HalfHeight, view, ZoomSpeed, _isCloseUp ? World.RealDeltaTime : seconds);
        Shaker.LocalPosition = _shakeOffset;
    }

    private static float Share(float speed, float seconds) => 1 - MathF.Exp(-speed * seconds);

    private static float Ease(float from, float to, float speed, float seconds) => from + (to - from) * Share(speed, seconds);

    private static Vector3 Ease(Vector3 from, Vector3 to, float speed, float seconds) => from + (to - from) * Share(speed, seconds);

    private void PlaceCamera(bool isIdle, float seconds)
    {
        MainCamera.IsOrthographic = !isIdle;
        if (isIdle)
        {
            (MainCamera.Object.LocalPosition, MainCamera.Pitch, MainCamera.FieldOfView) = (IdlePlace, 30, 20);
            return;
        }
        MainCamera.Object.LocalPosition = Ease(MainCamera.Object.LocalPosition, BattlePlace, 5, seconds);
        MainCamera.Pitch = Ease(MainCamera.Pitch, 45, 5, seconds);
    }

    private void Follow(BattleManager battle, float seconds)
    {
        if (_target is { } target && target.Exists())
        {
            _ahead = Ease(_ahead, AheadOf(target, battle), LookAheadSpeed, seconds);
            Object.Position = Ease(Object.Position, PlaceOf(target, battle) + new Vector3(0, 0, _ahead) + _lookOffset + _aimOffset, FollowSpeed, seconds);
        }
        else if (_midpoint is ({ } a, { } b))
            Object.Position = Ease(Object.Position, Flat.OnGround(a.Position + b.Position) / 2 + new Vector3(0, 0, HeroOffset), FollowSpeed, seconds);
    }

    /// <summary>At the edge of the field the camera stays a little behind.</summary>
    private static Vector3 PlaceOf(Character target, BattleManager battle)
    {
        var place = Flat.OnGround(target.Position);
        var reach = FollowLimit * battle.MoveLimitRange;
        if (battle.IsMainBattleMode && place.LengthSquared() > reach * reach)
            place *= reach / place.Length();
        return new Vector3(place.X, 0, Math.Min(place.Z, 0.7f * battle.MoveLimitRange) - HeroOffset);
    }

    /// <summary>How far to look ahead; 0 once the newest boss is well below the target, where the panel would hide it.</summary>
    private static float AheadOf(Character target, BattleManager battle)
    {
        if (!battle.IsBottomLocated)
            return 0;
        var boss = battle.Enemies.FindLast(static enemy => enemy.Type == CharacterType.Monster_Boss);
        return boss is null ? LookAhead : Math.Clamp(LookAhead + boss.Position.Z - target.Position.Z, 0, LookAhead);
    }

    private float WantedView(BattleManager? battle)
    {
        var view = _baseView + _pulse;
        if (battle is not null)
            view += CrowdView(battle.Enemies.Count) + DangerView(battle.Enemies);
        return Math.Clamp(view, MinView, MaxView) * MidpointFactor();
    }

    private static float CrowdView(int enemies) => 3 * Math.Clamp((enemies - 30) / 70f, 0, 1);

    private float DangerView(List<Character> enemies)
    {
        if (_target is null)
            return 0;
        var near = 0;
        foreach (var enemy in enemies)
            near += Vector3.DistanceSquared(enemy.Position, _target.Position) <= 9 ? 1 : 0;
        return -Math.Clamp((near - 5) / 10f, 0, 1);
    }

    private float MidpointFactor() =>
        _midpoint is ({ } a, { } b) ? 0.6f + 0.4f * Math.Clamp((Flat.Distance(a.Position, b.Position) - 3) / 9, 0, 1) : 1;
}
