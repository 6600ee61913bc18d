namespace Quorvane.Battle;

/// <summary>What ends a battle.</summary>
public enum BattleType
{
    AutoWaveBattle = 0,
    ProgressiveWaveBattle = 1,
    ObjectiveBattle = 2,
    FailProgressBattle = 3,
    TimedBattle = 4,
}

/// <summary>What auto play is doing.</summary>
public enum BattleAutoPlayState
{
    Off = 0,
    Running = 1,
    WaitingSkillSelect = 2,
    SelectingSkill = 3,
    WaitingAugmentSelect = 4,
    SelectingAugment = 5,
    WaitingRouletteSpin = 6,
    SpinningRoulette = 7,
    WaitingSkillBookOpen = 8,
    OpeningSkillBook = 9,
    WaitingSkillBookSelect = 10,
    SelectingSkillBook = 11,
    Cancelled = 12,
}
