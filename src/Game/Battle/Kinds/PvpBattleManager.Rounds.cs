namespace Quorvane.Battle;

// The course of a match.
public sealed partial class PvpBattleManager
{
    private const float IntroTime = 2;
    private const float ResultTime = 2;
    private const float ChangeTime = 0.5f;

    private IEnumerator<Wait> PlayMatch()
    {
        Step = PvpStep.MatchIntro;
        yield return Wait.Seconds(IntroTime);
        while (!IsDecided)
        {
            yield return Wait.Through(PrepareRound());
            Step = PvpStep.Fight;
            IsBattleStart = true;
            while (_loser is null)
            {
                yield return Wait.Frame;
                if (BattleRemainTime <= 0)
                    _loser ??= FindWeaker();
            }
            CloseRound(_loser);
            yield return Wait.Seconds(ResultTime);
        }
        EndMatch();
    }

    private IEnumerator<Wait> PrepareRound()
    {
        if (CurrentRound > 0)
        {
            Step = PvpStep.Change;
            yield return Wait.Seconds(ChangeTime);
        }
        DealCards();
        ResetRound();
        if (CurrentRound > 0)
        {
            Step = PvpStep.RoundIntro;
            yield return Wait.Seconds(IntroTime);
        }
        Step = PvpStep.Countdown;
        yield return Wait.Through(CountDown());
    }

    private void CloseRound(Character loser)
    {
        IsBattleStart = false;
        IsRoundWon = loser == EnemyPlayer;
        if (IsRoundWon)
            PlayerWinCount++;
        else
            EnemyWinCount++;
        CurrentRound++;
        // Record the result now, so that closing the game during the announcement can't undo it.
        if (IsDecided)
            _rewards = arena.AddMatchRecord(IsMatchWon);
        Step = PvpStep.RoundResult;
        Panel?.CloseAllPopup();
    }

    /// <summary>When time is up, the hero with the smaller share of health left loses. The player wins ties.</summary>
    private Player FindWeaker() => Player!.Stats.HealthShare >= EnemyPlayer!.Stats.HealthShare ? EnemyPlayer! : Player!;

    private void ResetRound()
    {
        (_loser, BattleRemainTime) = (null, RoundTime);
        _myScaler!.ResetWindow();
        _enemyScaler!.ResetWindow();
        ResetHero(Player!, -SpawnOffset);
        ResetHero(EnemyPlayer!, SpawnOffset);
        NotifyEnemyAppeared(Player!, EnemyPlayer!);
        NotifyEnemyAppeared(EnemyPlayer!, Player!);
    }

    /// <summary>Reapplies the effects that skills have on each new enemy; reviving cleared them.</summary>
    private static void NotifyEnemyAppeared(Player hero, Player opponent)
    {
        foreach (var skill in hero.SkillsOfType<IEnemyAppeared>())
            skill.EnemyAppeared(opponent);
    }

    /// <summary>Learned skills are kept.</summary>
    private static void ResetHero(Player hero, float depth)
    {
        hero.Revive();
        foreach (var skill in hero.OwnSkills.Values)
            skill.DestroyAllPooledSkillObjects();
        PlaceHero(hero, depth);
    }

    private static void PlaceHero(Player hero, float depth)
    {
        hero.Object.Position = new Vector3(0, 0, depth);
        hero.StopWalking();
    }

    private void EndMatch()
    {
        if (IsBattleEnd)
            return;
        StopAllRoutines();
        SetGameIsEnd();
        Step = PvpStep.MatchResult;
        // The rating itself may have fallen since the match began, with the end of the week.
        var ratingChange = arena.Record.MatchLogs![^1].rate;
        ShowResult(new BattleResult(BattleContents, false, IsMatchWon, arena.Record.MyRating, ratingChange, _rewards));
    }
}
