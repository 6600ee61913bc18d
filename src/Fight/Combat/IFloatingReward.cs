namespace Quorvane.Combat;

/// <summary>Something over the field that the player collects by tapping it. It has a collider on the reward layer.</summary>
public interface IFloatingReward
{
    bool Collected { get; }

    void CollectFromExternalInput();
}
