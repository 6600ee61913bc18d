namespace Quorvane.Battle;

// A crowd that nobody thins out loses its patience.
public sealed partial class StageBattleManager
{
    /// <summary>Whoever wins never has so many around him for long.</summary>
    private const int MaxCrowd = 100;

    private const float TimeLimit = 5;
    private const float WarningTime = 30;

    private float _crowdedFor;

    /// <summary>Seconds until the monsters rage; 0 while there is nothing to fear, and once they do.</summary>
    public float RageRemainTime => IsBerserkMode || _crowdedFor < TimeLimit ? 0 : TimeLimit + WarningTime - _crowdedFor;

    /// <summary>A rush is meant to be a crowd, and asks for haste itself.</summary>
    private void WatchCrowd()
    {
        _crowdedFor = Enemies.Count < MaxCrowd || IsEventWave ? 0 : _crowdedFor + World.DeltaTime;
        IsBerserkMode |= _crowdedFor >= TimeLimit + WarningTime;
    }
}
