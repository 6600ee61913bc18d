namespace Quorvane.BattleUi;

/// <summary>What the player can get in a battle for watching an advertisement; the names are those of the placements and sprites.</summary>
public enum AdRewardType
{
    AD_AttackBuff = 0,
    AD_SpeedBuff = 1,
    Battle_Heal = 2,
    Battle_Luck = 3,
    Battle_EXP = 4,
    GameSpeed = 5,
}

/// <summary>Offers one bonus for this battle.</summary>
internal sealed class PopupBattleShowAd(BattleManager battle, AdRewardType type) : Popup
{
    private const int CoinCount = 30;

    protected override Node Build() => Frame(() => type == AdRewardType.GameSpeed ? Lang.K.main_gamespeed_title : Lang.K.main_battlechest_title,
        Group(Icon("rays", 420).Centered().Rotating(), Icon(type.ToString(), 220).Centered()).Sized(InnerWidth, 330),
        Paragraph("txtRewardDesc", Describe).Mid().Wide(760),
        Button("btnAD", Watch, static () => Lang.K.main_free).Primary().Guarded().WithIcon("ui_gift").Wide(460),
        Button("btnRemoveAd", ShowRemoveAdOffer,
            Icon("atlas_main_icon_mainpopupsubscribe", 64), Paragraph("txtRemoveAd", static () => Lang.K.main_adbanner_desc).Sized(28).Sharing())
            .Neutral().Wide(760).ShownWhile(OffersRemoveAd), CloseButton(Close));

    /// <summary>The first two chapters teach enough already.</summary>
    private bool OffersRemoveAd() => !AdManager.Instance.HasRemoveAd()
        && (battle.BattleContents != BattleContents.MainStage || battle.GetConvertBattleLevel() > 1);

    /// <summary>Buying it also grants what was offered here.</summary>
    private void ShowRemoveAdOffer() => UIManager.Instance.Pop<PopupBattleBuySubscribe>(offer => offer.SetData(() =>
    {
        battle.SetGameSpeed(1, true);
        Watch();
    }));

    private string Describe() => type switch
    {
        AdRewardType.Battle_Heal => Lang.K.main_battle_heal(MathF.Round(100 * RouletteChoice.HealShare)),
        AdRewardType.Battle_Luck => Lang.K.main_battle_luck(CoinCount),
        _ => Lang.GetStringFromKey("main_" + type.ToString().ToLowerInvariant()),
    };

    private void Watch() => AdManager.Instance.ShowReward(_ => Grant(battle.Player!), type.ToString(), Close);

    private void Grant(Player hero)
    {
        switch (type)
        {
            case AdRewardType.AD_AttackBuff or AdRewardType.AD_SpeedBuff:
                GrantBuff(hero, Enum.Parse<SkillName>(type.ToString()));
                break;
            case AdRewardType.Battle_Heal:
                hero.Heal(hero.Stats.GetStat(StatType.Hp) * RouletteChoice.HealShare, true);
                break;
            case AdRewardType.Battle_Luck:
                battle.SetRainOfItem(DropItemType.LuckyCoin, CoinCount);
                break;
            case AdRewardType.Battle_EXP:
                battle.SetMassiveExp((int)MathF.Ceiling((hero.GetNeedExp() - hero.GetCurrentExp()).ToFloat()));
                break;
            case AdRewardType.GameSpeed:
                battle.HasShowGameSpeedAd = true;
                battle.SetGameSpeed(1, false);
                break;
        }
        UIManager.Instance.PopToastMessage(Describe());
    }

    private static void GrantBuff(Player hero, SkillName buff)
    {
        if (hero.GetSkillController(buff) is null)
            hero.AddSkill(buff, 1);
        ((AdBuff)hero.GetSkillController(buff)!).Grant();
    }
}
