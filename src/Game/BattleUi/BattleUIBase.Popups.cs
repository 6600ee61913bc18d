using Quorvane.Social;

namespace Quorvane.BattleUi;

// Popups over the battle. Choices come one at a time from the battle, which stands still meanwhile.
public abstract partial class BattleUIBase
{
    private static readonly Dictionary<Type, Func<BattleChoice, Popup>> Screens = new()
    {
        [typeof(SkillCardChoice)] = static choice => new Popup_SelectSkill((SkillCardChoice)choice),
        [typeof(AugmentChoice)] = static choice => new Popup_SelectAugment((AugmentChoice)choice),
        [typeof(RouletteChoice)] = static choice => new Popup_BattleRoulette((RouletteChoice)choice),
        [typeof(SkillBookChoice)] = static choice => new Popup_SkillBook((SkillBookChoice)choice),
        [typeof(SkillShopChoice)] = static choice => new Popup_BattleSkillShop((SkillShopChoice)choice),
        [typeof(BossSkillChoice)] = static choice => new Popup_BossSkillSelect((BossSkillChoice)choice),
        [typeof(ClearLogChoice)] = static choice => new Popup_ClearLog(choice.Battle, choice),
        [typeof(GainedSkills)] = static choice => new Popup_BattleShowSkill((GainedSkills)choice),
    };

    public void ShowChoice(BattleChoice choice) => UIManager.Instance.Pop(Screens[choice.GetType()](choice));

    public void ShowRevive() => UIManager.Instance.Pop(new Popup_Revive(Battle));

    public virtual void ShowResult(BattleResult result) => UIManager.Instance.Pop(new Popup_StageResult(Battle, result));

    public void CloseAllPopup() => UIManager.Instance.CloseAllPopup();
}
