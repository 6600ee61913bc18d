namespace Quorvane.Core;

/// <summary>Every popup; <c>ScreenMap</c> creates them.</summary>
public enum PopupType
{
    None = 0, Popup_Notice, Popup_SelectStat, Popup_SelectSkill, Popup_SelectAugment, Popup_GetReward,
    Popup_DamageMeter, Popup_BattlePower, Popup_TierUpResult, Popup_Status,
    Popup_Buy = 10, Popup_Tooltip, Popup_OwnSkills, Popup_Mail, Popup_MailDetail, Popup_Quest, Popup_Pass,
    Popup_PassBuyInfo, Popup_EquipmentInfo, Popup_EquipmentReset,
    Popup_EquipmentUpgrade = 20, Popup_SummonResult, Popup_SummonResult_Equipment, Popup_BattleSkillShop,
    Popup_BattleRoulette, Popup_DungeonInfo, Popup_LackCurrency, Popup_ChapterReward, Popup_ClearBattle,
    Popup_BuyEnergy,
    Popup_Settings = 30, Popup_Nickname, Popup_ServerSelect, Popup_SelectLanguage, Popup_StatueResult,
    Popup_GetCurrency, Popup_BattleShowSkill, Popup_ContentOpen, Popup_Subscription, Popup_StatueInfo,
    Popup_BossSkillSelect = 40, Popup_Loading, Popup_DungeonClearInfo, Popup_SummonChanceInfo, Popup_Inventory,
    Popup_ItemDetailInfo, Popup_UseItem, PopupLinkAccountNotice, Popup_LinkAccount, Popup_Tutorial,
    Popup_HiddenChest = 50, Popup_GetAbility, Popup_EquipStoneInfo, Popup_ChallengeMode, Popup_RewardList,
    Popup_PreviewUpgrade, Popup_UserInfo, Popup_Policy, Popup_FailGuide, Popup_Ranking,
    Popup_StageInfo = 60, Popup_EmailLogin, Popup_TrainingSelectSkills, Popup_Dialogue, Popup_PauseGame,
    Popup_7DayQuest, Popup_7DayLogin, Popup_CreateEquipstone, Popup_RushEventList, Popup_RushEvent,
    Popup_RushShop = 70, Popup_BattleBuySubscribe, Popup_SelectItem, Popup_FirstPurchasePackage, Popup_TimelimitPackage,
    Popup_SkillBook, Popup_Announcement, Popup_RestorePurchase, Popup_Coupon, Popup_Sweep,
    Popup_Codex = 80, Popup_BattleShowAD, Popup_AchievedRank, Popup_BuyMinePass, Popup_MineInfo, Popup_Info,
    Popup_Pvp_Record, Popup_Pvp_RewardList, Popup_Pvp_Select, Popup_Content_Shop,
    Popup_SweepQuantity = 90, Popup_Blackjack, Popup_Harvest2048, Popup_Artifact, Popup_SettingPortrait,
    Popup_ArtifactSet, Popup_ArtifactInfo, Popup_BlackjackRewardInfo, Popup_GetChanceInfo, Popup_Friends,
    Popup_ClearLog = 100, Popup_UserClearLog, Popup_RuneInfo, Popup_RuneStatus, Popup_Content_Ranking,
    Popup_Content_Quest, Popup_LinkPackage, Popup_RuneChanceInfo, Popup_Event, Popup_EventRanking,
    Popup_Relic = 110,
}
