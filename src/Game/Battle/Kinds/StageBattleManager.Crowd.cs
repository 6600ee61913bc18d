namespace Quorvane.Battle;

// Monsters go berserk in a crowd that stays large.
public sealed partial class StageBattleManager
{
    /// <summary>A winning hero never faces this many for long.</summary>
    private const int MaxCrowd = 100;

    private const float CrowdTimeLimit = 5;
    private const float BerserkWarningTime = 30;

    private float _crowdedFor;

    /// <summary>Seconds until the monsters go berserk; 0 without danger, and once they have.</summary>
    public float BerserkRemainTime => IsBerserkMode || _crowdedFor < CrowdTimeLimit ? 0 : CrowdTimeLimit + BerserkWarningTime - _crowdedFor;

    /// <summary>Rush and elite waves don't count: they are crowds with a timer.</summary>
    private void WatchCrowd()
    {
        _crowdedFor = Enemies.Count < MaxCrowd || IsRushOrEliteWave ? 0 : _crowdedFor + World.DeltaTime;
        IsBerserkMode |= _crowdedFor >= CrowdTimeLimit + BerserkWarningTime;
    }
}
