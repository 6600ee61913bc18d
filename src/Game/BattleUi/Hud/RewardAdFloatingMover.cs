namespace Quorvane.BattleUi;

/// <summary>A chest that floats in from the edge of the view, circles the hero for a minute and leaves again. Pressing it offers a bonus for an ad.</summary>
internal sealed class RewardAdFloatingMover : UIButton
{
    private const float ChestSize = 150;
    private const float MoveSpeed = 3;
    private const float OrbitRadius = 8;
    private const float OrbitDuration = 60;

    /// <summary>How far outside the view it appears, as a share of the view.</summary>
    private const float SpawnMargin = 0.15f;

    private const float ExitMargin = 0.2f;

    private readonly BattleManager _battle;
    private readonly Camera _camera;
    private MoveState _state;
    private Vector3 _position;

    /// <summary>Its direction from the hero, in degrees.</summary>
    private float _yaw;

    private float _orbitTime;

    public RewardAdFloatingMover(BattleManager battle, Camera camera) : base(() => { }, ButtonKind.Bare)
    {
        (_battle, _camera) = (battle, camera);
        Clicked = Collect;
        this.Named("adChest").Sized(ChestSize, ChestSize)
            .Add(Icon("rays", 260).Centered().Faded(0.7f).Rotating(), Icon("HiddenChest", 140).Centered(), Icon("ui_gift", 60).Pinned(1, 1));
        _position = camera.GroundAt(GetRandomEdge());
        _yaw = Flat.YawOf(_position - Center);
    }

    private enum MoveState { Approach, Orbit, Exit }

    private Vector3 Center => _battle.Player is { } hero ? Flat.OnGround(hero.Position) : Vector3.Zero;

    private Vector3 Outwards => Flat.Direction(_yaw);

    protected override void OnRefresh() => Shift = _camera.ToScreen(_position) - new Vector2(ChestSize / 2);

    protected override void OnStep(float seconds)
    {
        if (_battle.IsBattleStop())
            return;
        var step = Session.Current.World.DeltaTime * MoveSpeed;
        switch (_state)
        {
            case MoveState.Approach:
                var goal = Center + OrbitRadius * Outwards;
                _position = Flat.MoveTowards(_position, goal, step);
                if (_position == goal)
                    _state = MoveState.Orbit;
                break;
            case MoveState.Orbit:
                _orbitTime += step / MoveSpeed;
                _yaw += step / OrbitRadius * (180 / MathF.PI);
                _position = Center + OrbitRadius * Outwards;
                if (_orbitTime >= OrbitDuration)
                    _state = MoveState.Exit;
                break;
            default:
                _position += step * Outwards;
                if (IsOutsideView())
                    Parent?.Remove(this);
                break;
        }
    }

    private static Vector2 GetRandomEdge()
    {
        var random = Session.Current.World.Random;
        var (along, outside) = (random.Range(0f, 1), random.Range(0, 2) == 0 ? -SpawnMargin : 1 + SpawnMargin);
        return Engine.Graphics.Camera.Canvas * (random.Range(0, 2) == 0 ? new Vector2(along, outside) : new Vector2(outside, along));
    }

    private bool IsOutsideView()
    {
        var view = _camera.ToView(_position);
        return Math.Min(view.X, view.Y) < -ExitMargin || Math.Max(view.X, view.Y) > 1 + ExitMargin;
    }

    private void Collect()
    {
        if (_battle.IsBattleStop())
            return;
        Parent?.Remove(this);
        UIManager.Instance.Pop(new PopupBattleShowAd(_battle, GetRandomAdRewardType()));
    }

    /// <summary>Healing is only offered below half health.</summary>
    private AdRewardType GetRandomAdRewardType()
    {
        List<AdRewardType> rewards = [AdRewardType.AD_AttackBuff, AdRewardType.AD_SpeedBuff, AdRewardType.Battle_Luck, AdRewardType.Battle_EXP];
        if (_battle.Player is { } hero && hero.Stats.CurrentHp < hero.Stats.GetStat(StatType.Hp) * 0.5f)
            rewards.Add(AdRewardType.Battle_Heal);
        return rewards[Session.Current.World.Random.Range(0, rewards.Count)];
    }
}
