using SkiaSharp;

namespace Quorvane.Combat;

// Aiming while the hero can't move: a line leads to where the player points, and a ring marks the position.
public sealed partial class Player
{
    private const float MinMarkSize = 0.5f;

    private static readonly SKColor AimColor = new(0xFF, 0xC8, 0x00);

    private readonly LineView _aimLine = new()
    {
        Order = -1, StartWidth = 0.15f, EndWidth = 0.45f, StartColor = AimColor.WithAlpha(0), EndColor = AimColor.WithAlpha(230), Enabled = false,
    };

    private readonly SpriteView _aimMark = new() { Sprite = "ring", Order = -1, IsFlat = true, Tint = AimColor, Enabled = false };

    /// <summary>Whether the player has ever aimed in a direction or at a target.</summary>
    public bool HasAimed { get; private set; }

    /// <summary>Range when aiming at that fighter. The obelisks that lock the hero in stand beyond a sword's reach, yet he must be able to hit them.</summary>
    public float GetAimRange(Character? target) => target is { Type: CharacterType.Obelisk }
        ? Math.Max(GetAttackRange(), Flat.Distance(target.Position, Position) + target.BodyWidth / 2)
        : GetAttackRange();

    private void Aim(IBattle battle)
    {
        // A dead target may be reused as another monster.
        if (battle.MoveMode || AimedTarget is not { IsDead: false, IsRunning: true })
            AimedTarget = null;
        var isPointing = !battle.MoveMode && IsPressedJoystick;
        if (isPointing)
            SetRange();
        DetectCollider.ShowsRange = isPointing;
        ShowAim(battle.MoveMode ? null : AimedTarget?.Position ?? (IsPressedJoystick ? JoystickTouchPos : null));
        if (AimedTarget is { } aimed && battle.Player == this)
            battle.Camera?.SetLookTarget(aimed, 1);
        HasAimed |= !battle.MoveMode && (AimedTarget is not null || JoystickDragDir != Vector3.Zero);
    }

    private void HideAim()
    {
        ShowAim(null);
        if (DetectCollider.Exists())
            DetectCollider.ShowsRange = false;
    }

    private void ShowAim(Vector3? aimPosition)
    {
        _aimLine.Enabled = _aimMark.Enabled = aimPosition is not null;
        if (aimPosition is not { } position)
            return;
        _aimLine.SetPoints(Position, position);
        _aimMark.Object.Position = position;
        _aimMark.Size = Math.Max(MinMarkSize, 0.8f * (AimedTarget?.BodyWidth ?? 0));
    }
}
