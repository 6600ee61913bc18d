namespace Quorvane.Startup;

/// <summary>The game scene's services for battles.</summary>
internal sealed class GameBattleScene(MainSceneManager mainScene) : IBattleScene
{
    private readonly PopupTutorial _tutorial = new();
    private readonly UIManager _screens = UIManager.Instance;
    private readonly GameSceneConfig _scenes = GameSceneConfig.Instance;

    public IBattleSound? Sound => IsLobbyCovered ? null : SFXManager.Instance;

    public bool IsCovered => _screens.IsPanelCovered || _scenes.IsChanging || _screens.Root.Tree?.Device is { IsMinimized: true };

    private bool IsLobbyCovered => _screens.GetTopPanel().IsMainPanel() && (IsCovered || _screens.GetTopPanel() is not PanelType.Panel_Main);

    public IBattlePanel? OpenPanel(BattleManager battle)
    {
        var settings = Main.Instance.Get<SettingManager>();
        return battle switch
        {
            PvpBattleManager match => Show(PanelType.Panel_Battle_Pvp, new PanelBattlePvp(match, mainScene.Field, settings)),
            CoopBattleManager coop => Show(PanelType.Panel_Battle_Coop, new PanelBattleCoop(coop, mainScene.Field, settings)),
            _ => Show(PanelType.Panel_Battle, new PanelBattle(battle, mainScene.Field, settings)),
        };

        IBattlePanel Show<T>(PanelType type, T panel) where T : Panel, IBattlePanel
        {
            _screens.GoPanel(type, panel);
            return panel;
        }
    }

    public void SetBackground(BattleContents contents, int area) => mainScene.Field.SetBackground(contents, area);

    public void PlayMusic(BattleManager battle, BattleMusic music) => SFXManager.Instance.PlayBGM(music switch
    {
        BattleMusic.None => null,
        BattleMusic.Rush => BGMType.Tuskel_Rush,
        BattleMusic.Boss => BGMType.Tuskel_BossBattle,
        _ => MusicOf(battle.BattleContents, battle.BattleLevel),
    }, playsRhythm: music is not BattleMusic.Peace);

    internal static BGMType MusicOf(BattleContents contents, int level) => contents switch
    {
        BattleContents.IdleStage or BattleContents.MainStage or BattleContents.ChallengeMainStage => SFXManager.GetChapterBGM(StageManager.GetMainArea(level)),
        BattleContents.PVP => BGMType.Tuskel_Arena,
        _ => BGMType.Tuskel_Dungeon,
    };

    public void RunAfterSignIn(Action next) => ServerConnectAsyncManager.WaitingAsync(next);

    public void ReturnHome(BattleManager battle, Action cleanUp) => RunAfterSignIn(() => GameSceneConfig.Instance.StartSceneTransition(1, () =>
    {
        // Ignores a second click.
        if (!battle.Exists())
            return;
        var homeLocale = BattleContentsManager.GetLobbyScreen(battle.BattleContents, battle.IsChallengeMode);
        var needsAdvice = battle.NeedsAdvice && PopupFailGuide.HasAdvice(Main.Instance.Get<IContentLockManager>());
        cleanUp();
        MagneticField.Instance?.PlayReverse();
        _screens.Back();
        mainScene.StartIdleBattle();
        if (homeLocale is { } locale and not ViewLocale.Main)
            Main.Instance.Get<INavigationManager>().NavigateTo(locale);
        if (needsAdvice)
            _screens.Pop(PopupType.Popup_FailGuide);
    }));

    public IEnumerator<Wait> ShowDialogue(params DialogueLine[] lines)
    {
        var popup = _screens.Pop<PopupDialogue>(popup => popup.SetDialogue(Array.ConvertAll(lines, ToDialogueData)));
        yield return Wait.Until(() => !popup.IsOpen);
    }

    public void PointAt(string? control)
    {
        if (_tutorial.Parent is null)
            _screens.Root.Add(_tutorial);
        _tutorial.PointAt(control);
    }

    private static DialogueData ToDialogueData(DialogueLine line)
    {
        string GetText() => Lang.GetStringFromKey(line.TextKey);
        return line.Speaker == "Player"
            ? new DialogueData(Main.Instance.Get<CharacterManager>().GetCurrentSelectedCharacter()!, GetText, line.Motion)
            : new DialogueData(line.Speaker, () => Lang.GetStringFromKey("monster_" + line.Speaker), GetText, line.Motion);
    }
}
