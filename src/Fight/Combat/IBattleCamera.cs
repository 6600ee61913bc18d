namespace Quorvane.Combat;

public interface IBattleCamera
{
    void ShakeCamera(float duration, float power);

    void PlayCameraEffect(CameraEffectType type);

    /// <summary>The white flash and jolt of a boss's death.</summary>
    void PlayExplosion();

    /// <summary>Cuts to a close-up of a fighter, or back to the battle.</summary>
    void ToggleCloseUp(bool closeUp, Character fighter);

    /// <summary>Leans towards a fighter until it is gone; weight up to 1.</summary>
    void SetLookTarget(Character lookTarget, float weight);

    /// <summary>The viewport coordinates of a position; both are 0 to 1 while it is in view.</summary>
    Vector2 ToView(Vector3 position);
}
