namespace Quorvane.Tests;

/// <summary>Where he goes, and how he leaves.</summary>
internal sealed partial class Monkey
{
    /// <summary>All but the arena, which needs an opponent.</summary>
    private static readonly BattleContents[] Battles =
    [
        BattleContents.MainStage, BattleContents.ChallengeMainStage,
        .. Dungeon.All.Select(static dungeon => dungeon.Contents).Where(static contents => contents is not BattleContents.PVP),
    ];

    private static readonly ViewLocale[] Events = [.. MainEvent.All.Select(static row => row.Locale), ViewLocale.MainEventRush];

    /// <summary>An old account with everything unlocked, in a festival week.</summary>
    private void OpenEverything()
    {
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        (save.PlayData.Stage!.Chapter, save.PlayData.Stage.Wave) = (29, 4);
        save.PlayDataExt.Tutorial!.Progress = (int)TutorialLesson.Done;
        Riches.Give();
        var previousGame = GameManager.Instance!;
        _game.Wait(previousGame.GoToBackground());
        previousGame.GoLandingScene(ExitType.ServerChange);
        _game.Until(() => GameManager.Instance is { } game && game != previousGame);
    }

    public int KillCount { get; private set; }

    /// <summary>Starts and wins a battle. The victory must survive the kill.</summary>
    public void WinAndBeKilled(BattleContents battle)
    {
        // By then, only his victory is left to save.
        Wait((float)SaveManager.MaxSaveDelay.TotalSeconds + 1);
        Fight(battle, 0);
        _game.Until(() => BattleManager.Instance is { IsBattleStart: true } running
            && running.BattleContents == battle && !GameSceneConfig.Instance.IsChanging);
        Win();
    }

    /// <summary>Wins the first battle, closes the game like every new player, and restarts it.</summary>
    private void PlayFirstSession()
    {
        var arrival = (AccountArrival)_random.Range(0, 3);
        Perform($"first battle, account {arrival}", () => _game.WinFirstBattle(arrival));
        _game.Until(static () => !Main.Instance.Get<SaveManager>().IsSaving);
        Restart(isKilled: _random.Chance(0.5f));
    }

    /// <summary>Ends the battle with a victory, as he plays too badly to win it himself.</summary>
    private void Win()
    {
        BattleManager.Instance!.EndGame(isClear: true, isForceEnd: false, waitTime: 1);
        Wait(_random.Range(0, 2f));
        // Writing to disk takes some milliseconds.
        _game.Until(static () => !Main.Instance.Get<SaveManager>().IsSaving);
        Kill();
    }

    private static void Fight(BattleContents battle, int level) => GameSceneConfig.Instance.StartBattle(() => GameManager.Instance!.SetGame(battle, level));

    /// <summary>Like a power failure.</summary>
    private void Kill()
    {
        if (GameManager.Instance is null || GameSceneConfig.Instance.IsChanging || Main.Instance.Get<SaveManager>().GetSaveData().IsTemp)
            return;
        KillCount++;
        Restart(isKilled: true);
    }

    private void Restart(bool isKilled)
    {
        var (victories, now) = (Victories.Count(), Session.Current.World.Clock.GetUtcNow());
        _game.EndsUnsaved = isKilled;
        _isEnding = true;
        _game.Dispose();
        _isEnding = false;
        Start(now);
        _game.Enter();
        foreach (var loss in Victories.FindLosses(victories))
            Report(loss);
    }

    /// <summary>Every now and then, returns to his place or starts something new there.</summary>
    private void StayInPlace()
    {
        if (Now < _placeDue || GameSceneConfig.Instance.IsChanging)
            return;
        _placeDue = Now + 40;
        if (_random.Chance(0.2f))
            Perform("kill", Kill);
        if (GameManager.Instance is not { } game)
            return;
        if (_place is MonkeyPlace.Landing)
            Perform("leave", () => game.GoLandingScene(_random.Chance(0.5f) ? ExitType.ChangeAccount : ExitType.TimeOut));
        else if (_place is MonkeyPlace.Battle && game.NowPhase is GamePhase.Main)
        {
            var battle = Battles[_random.Range(0, Battles.Length)];
            var level = battle is BattleContents.Rune ? 0 : _random.Range(0, 4);
            Perform($"{battle} {level}", () => Fight(battle, level));
        }
        else if (_place is MonkeyPlace.Battle && game.NowPhase is GamePhase.Battle && _random.Chance(0.5f))
            Perform("win, kill", Win);
        else if (_place is MonkeyPlace.Lobby && game.NowPhase is GamePhase.Battle)
            Perform("home", static () => BattleManager.Instance!.GoHome());
        else if (_place is MonkeyPlace.Lobby)
        {
            // Their cards are so far down that he seldom scrolls there.
            var visited = Events[_random.Range(0, Events.Length)];
            Perform($"{visited}", () => Main.Instance.Get<INavigationManager>().NavigateTo(visited));
        }
    }
}
