namespace Quorvane.BattleUi;

// Popups over the battle. The battle opens choices one at a time, and pauses meanwhile.
public abstract partial class BattleUIBase
{
    private static readonly Dictionary<Type, Func<BattleChoice, Popup>> ChoicePopups = new()
    {
        [typeof(SkillCardChoice)] = static choice => new PopupSelectSkill((SkillCardChoice)choice),
        [typeof(AugmentChoice)] = static choice => new PopupSelectAugment((AugmentChoice)choice),
        [typeof(RouletteChoice)] = static choice => new PopupBattleRoulette((RouletteChoice)choice),
        [typeof(SkillBookChoice)] = static choice => new PopupSkillBook((SkillBookChoice)choice),
        [typeof(SkillShopChoice)] = static choice => new PopupBattleSkillShop((SkillShopChoice)choice),
        [typeof(BossSkillChoice)] = static choice => new PopupBossSkillSelect((BossSkillChoice)choice),
        [typeof(ClearLogChoice)] = static choice => new PopupClearLog(choice.Battle, choice),
        [typeof(GainedSkillsChoice)] = static choice => new PopupBattleShowSkill((GainedSkillsChoice)choice),
    };

    public void ShowChoice(BattleChoice choice) => UIManager.Instance.Pop(ChoicePopups[choice.GetType()](choice));

    public void ShowRevive() => UIManager.Instance.Pop(new PopupRevive(Battle));

    public virtual void ShowResult(BattleResult result) => UIManager.Instance.Pop(new PopupStageResult(Battle, result));

    public void CloseAllPopup() => UIManager.Instance.CloseAllPopup();
}
