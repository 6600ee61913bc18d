namespace Quorvane.Core;

/// <summary>The kinds of battle.</summary>
public enum BattleContents
{
    IdleStage = 0,
    MainStage = 1,
    ChallengeMainStage = 2,
    Catacomb = 3,
    GoldTemple = 4,
    Arsenal = 5,
    Mine = 6,
    TrainingIsland = 7,
    TrainingRoom = 8,
    PVP = 9,
    CoOp = 10,
    Rune = 11,
    Relic = 12,
}
