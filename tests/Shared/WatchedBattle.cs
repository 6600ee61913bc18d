namespace Quorvane.Tests;

/// <summary>A real battle with its field and panel, in the running session.</summary>
internal sealed class WatchedBattle : IBattleScene
{
    private const float Frame = 1f / 50;

    private const float Health = 2_400_000;

    /// <param name="chapter">From 0.</param>
    /// <param name="attack">The hero's attack; he has too much health to die.</param>
    /// <param name="skills">What the hero has learned already.</param>
    public WatchedBattle(int chapter, float attack = 100, params SkillName[] skills) : this(BattleContents.MainStage, chapter, attack, skills) { }

    public WatchedBattle(BattleContents contents, int chapter, float attack, params SkillName[] skills)
    {
        Game = new HeadlessGame(Session.Current, new SaveData { PlayData = { Stage = new StageSaveData { Chapter = chapter } } });
        View = new BattleView();
        Screen = Group(View, UIManager.Instance.Root).Filling();
        BattleScene.Current = this;
        Battle = Game.Start<StageBattleManager>(contents, chapter);
        Game.Hero.Stats.SetBaseStat(StatType.Attack, attack);
        Game.Hero.Stats.SetBaseStat(StatType.Hp, Health);
        Game.Hero.Stats.CurrentHp = 0.8f * Health;
        foreach (var skill in skills)
            Game.Hero.AddSkill(skill, 1);
    }

    public HeadlessGame Game { get; }
    public BattleView View { get; }
    public Node Screen { get; }
    public StageBattleManager Battle { get; }
    public PanelBattle Panel { get; private set; } = null!;
    public IBattleSound Sound { get; } = new Silence();
    public bool IsCovered => IsHeld || UIManager.Instance.IsPanelCovered;

    /// <summary>As if a window covered the battle.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Fights until the condition holds; choices are automatic.</summary>
    public void RunUntil(Func<bool> isReached, float timeLimit = 600)
    {
        Show(isReached, timeLimit, decides: true);
        if (!isReached())
            throw new TimeoutException($"The condition isn't met after {timeLimit} s of battle.");
    }

    /// <summary>Fights for that long; choices are automatic.</summary>
    public void Run(float seconds) => Show(static () => false, seconds, decides: true);

    /// <summary>Lets time pass without making choices.</summary>
    public void RunWithoutChoices(float seconds) => Show(static () => false, seconds, decides: false);

    private void Show(Func<bool> isReached, float timeLimit, bool decides)
    {
        using var tree = new NodeTree(Game.World, ImageUtil.Sprites!, TextStyles.FontsFor(Lang.OnLanguageChange.CurrentValue));
        tree.Root.Add(Screen);
        for (var remaining = timeLimit; remaining > 0 && !isReached(); remaining -= Frame)
        {
            Game.World.Step(Frame);
            tree.Step();
            if (!decides || Battle.Choices.Current is not { } choice)
                continue;
            choice.Decide();
            choice.Close();
            Panel.CloseAllPopup();
        }
        tree.Root.Remove(Screen);
    }

    public IBattlePanel OpenPanel(BattleManager battle)
    {
        UIManager.Instance.GoPanel(PanelType.Panel_Battle, Panel = new PanelBattle(battle, View, Main.Instance.Get<SettingManager>()));
        return Panel;
    }

    public void SetBackground(BattleContents contents, int area) => View.SetBackground(contents, area);
    public void RunAfterSignIn(Action next) => next();
    public void ReturnHome(BattleManager battle, Action cleanUp) => cleanUp();

    public IEnumerator<Wait> ShowDialogue(params DialogueLine[] lines)
    {
        yield break;
    }

    public void PlayMusic(BattleManager battle, BattleMusic music) { }
    public void PointAt(string? control) { }
}
