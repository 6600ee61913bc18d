namespace Quorvane.BattleUi;

// Popups over the battle. Choices come one at a time from the battle, which stands still meanwhile.
public abstract partial class BattleUIBase
{
    private static readonly Dictionary<Type, Func<BattleChoice, Node>> Screens = new()
    {
        [typeof(SkillCardChoice)] = static choice => new Popup_SelectSkill((SkillCardChoice)choice),
        [typeof(AugmentChoice)] = static choice => new Popup_SelectAugment((AugmentChoice)choice),
        [typeof(RouletteChoice)] = static choice => new Popup_BattleRoulette((RouletteChoice)choice),
        [typeof(SkillBookChoice)] = static choice => new Popup_SkillBook((SkillBookChoice)choice),
        [typeof(GainedSkills)] = static choice => new Popup_BattleShowSkill((GainedSkills)choice),
    };

    private readonly Node _layer = Group().Filling().Ordered(100);

    public void ShowChoice(BattleChoice choice) => Open(Screens[choice.GetType()](choice));

    public void ShowRevive() => Open(new Popup_Revive(Battle));

    public void ShowResult(BattleResult result) => Open(new Popup_StageResult(Battle, result));

    public void CloseAllPopup() => _layer.Clear();

    private protected void Open(Node popup) => _layer.Add(popup);
}
