namespace Quorvane.Combat;

public interface IBattleCamera
{
    void ShakeCamera(float duration, float power);

    void PlayCameraEffect(CameraEffectType type);

    /// <summary>The white flash and jolt of a boss's death.</summary>
    void PlayExplosion();

    /// <summary>Goes close to a fighter at once, or back to the battle.</summary>
    void ToggleCloseUp(bool closeUp, Character fighter);

    /// <summary>Leans to a fighter, by a weight up to 1, until it is gone.</summary>
    void SetLookTarget(Character lookTarget, float weight);

    /// <summary>Where a place is in the picture; both shares are from 0 to 1 while it is in view.</summary>
    Vector2 ToView(Vector3 place);
}
