namespace Quorvane.Lobby;

/// <summary>The lobby's main panel: the player's progress, what is waiting, and the next battle.</summary>
public sealed partial class PanelMain(Action<int> startBattle) : Panel
{
    private const float IntroTime = 0.5f;

    private readonly StageManager _stages = Get<StageManager>();
    private readonly IContentLockManager _locks = Get<IContentLockManager>();
    private readonly IdleRewards _idle = new(Get<StageManager>(), Get<ItemManager>(), Get<QuestManager>());

    private SpeechBubble? _bubble;

    /// <summary>Set while a battle is starting, which hides everything else.</summary>
    public bool IsStarting { get; private set; }

    private int Chapter => _stages.GetHighestStageChapter();

    protected override Node Build() => Group(
        ChapterPlate().At(192, 190, 696, 316),
        OffersMenu().At(6, 180),
        AccountMenu().Pinned(1, 0, 6, 180),
        new WorkshopMain(Get<SpiritStoneManager>(), Get<ItemManager>(), _locks, Get<INavigationManager>(), Get<SkillManager>(), Get<SaveManager>())
            .At(196, 1022).ShownWhile(() => !_locks.IsLocked(ViewLocale.CharacterWorkshop)),
        NextGoal().At(196, 1284, 688, 112),
        Row(
            SideButton(ViewLocale.MainPopupFastClear, static () => Lang.K.main_idlereward).Badged(HasIdleBadge),
            StartButton().Sharing(),
            SideButton(ViewLocale.MainPopupChallenge, static () => Lang.K.main_challenge).Badged(HasChallengeBadge))
            .Spaced(24).Pinned(0.5f, 0, 0, 1418).Sized(1000, 212))
        .Filling().EachFrame((_, _) => ShowNewOffer()).ShownWhile(() => !IsStarting);

    protected override void OnOpening()
    {
        IsStarting = false;
        if (BattleManager.Instance is { BattleContents: BattleContents.IdleStage })
            CameraManager.Instance?.ResetCamPos();
        _monsterDefense = _stages.Definitions.Strengths.Of(Chapter).Defence;
    }

    private UIButton SideButton(ViewLocale content, Func<string> text) =>
        Button("btn" + content, () => Get<INavigationManager>().NavigateTo(content),
            Column(Icon(content.GetImage()?.Name, 96), Label(text).Sized(26).Outlined()).Spaced(0)).Padded(6, 6, 6, 16).Sized(200, 176)
            .LockedBy(_locks.GetLockContainer(content));

    /// <summary>Idle rewards are full, or a fast battle is free.</summary>
    private bool HasIdleBadge() =>
        (_idle.Time >= _idle.MaxTime || _stages.GetStageFastClearAdCount() > 0) && !_locks.IsLocked(ViewLocale.MainPopupFastClear);

    /// <summary>A star reward, an honor's gems, or stars that can be swept.</summary>
    private bool HasChallengeBadge() => Badges.Has<ChallengeModeManager>()
        || Badges.Has<HonorManager>() && Get<HonorManager>().HasUnclaimedReward(HonorContentType.Challenge)
        || Get<ItemManager>().CheckAmount(CurrencyType.Energy, _stages.Definitions.GetBattleEnergy()) && Get<ChallengeModeManager>().HasSweepable();

    private Node StartButton() => Group(
        Button("btnGameStart", GameStart, Column(
            Label("txtStart", static () => Lang.K.main_gamestart).Styled(TextStyles.Display).High(100),
            Price("txtPrice", static () => CurrencyType.Energy, () => _stages.Definitions.GetBattleEnergy(), 42)).Spaced(0))
            .Primary().Guarded().Filling().ShownWhile(() => !_stages.HasWonAllChapters),
        Button("btnNextArea", static () => UIManager.Instance.PopToastMessage(Lang.K.main_kingdom_won_desc),
            Paragraph("txtNext", static () => Lang.K.main_kingdom_won).Mid().Styled(TextStyles.Title).Sharing())
            .Neutral().Guarded().Filling().ShownWhile(() => _stages.HasWonAllChapters)).High(212);

    /// <summary>Energy is paid when the battle ends.</summary>
    private void GameStart()
    {
        if (BattleEntryGuard.CanStartEnergyBattle(Get<ItemManager>(), _stages.Definitions.GetBattleEnergy(), IsStarting))
            Start(PlayBattleIntro(Chapter));
    }

    private IEnumerator<Wait> PlayBattleIntro(int chapter)
    {
        IsStarting = true;
        EventTracker.StartStage(chapter);
        UIManager.Instance.CloseAllPopup();
        if (BattleManager.Instance is { Player: { } hero } battle)
        {
            ShowSurprise(hero);
            hero.Animator.Play(Motion.Cast);
            battle.KillAllMonster(false);
        }
        _ = Get<SaveManager>().Save();
        yield return Wait.RealSeconds(IntroTime);
        startBattle(chapter);
    }

    /// <summary>Brings the hero back into view first.</summary>
    private void ShowSurprise(Player hero)
    {
        if (CameraManager.Instance is not { } camera)
            return;
        camera.SetTarget(hero);
        if (_bubble is null)
            Add(_bubble = new SpeechBubble(camera.MainCamera));
        _bubble.Say(hero, "!", IntroTime);
    }
}
