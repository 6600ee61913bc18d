namespace Quorvane.Combat;

public interface IBattleCamera
{
    void ShakeCamera(float duration, float power);

    /// <summary>The white flash and jolt of a boss's death.</summary>
    void PlayExplosion();

    /// <summary>Goes close to a fighter at once, or back to the battle.</summary>
    void ToggleCloseUp(bool closeUp, Character fighter);
}
