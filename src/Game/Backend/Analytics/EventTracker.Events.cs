namespace Quorvane.Backend;

// One log line per event: its name and parameters. Chapters are reported as the player sees them, from 1.
public static partial class EventTracker
{
    private const int FirstWeekDays = 7;

    public static void AgreeTerms(float time) => Track("agree_terms", ("EventTime", time));

    public static void LinkAccount(LoginType loginType) => Track("link_account", ("login_type", loginType));

    public static void ChangeNickname() => Track("change_nickname", ("change", true));

    public static void TutorialChapterWave(int wave) => Track("TutorialChapterProgress", ("wave", wave));

    public static void NetworkDisconnect(float time) => Track("NetworkDisconnect", ("EventTime", time));

    public static void NetworkTimeOut(float time) => Track("NetworkTimeOut", ("EventTime", time));

    public static void LoadComplete(float time) => Track("LoadComplete", ("EventTime", time));

    public static void CreateAccount(LoginType loginType, ulong createTime) =>
        Track("create_account", ("login_type", loginType), ("create_time", createTime));

    public static void TutorialProgress(int progress) => Track($"tutorial_progress_{progress}", ("progress", progress));

    public static void LoginCount(int count)
    {
        Track("login_count", ("count", count));
        if (count <= FirstWeekDays && Main.Instance.Get<SaveManager>().GetSaveData().PlayData.Stage is { } stage)
            Track($"login_count_{count}", ("level", stage.Chapter + 1));
    }

    public static void StartStage(int chapter) => Track("StartStage", ("level", chapter + 1));

    public static void StageClear(BattleContents contents, int chapter, string power, int loginCount)
    {
        (string, object?)[] parameters = [("level", chapter + 1), ("power", power)];
        Track($"{contents}_clear", parameters);
        if (loginCount <= FirstWeekDays)
            Track($"{contents}_clear_Day{loginCount}", parameters);
    }

    public static void StageFail(BattleContents contents, int chapter, int wave, int loginCount, string reason)
    {
        object level = contents == BattleContents.MainStage ? Constants.StringUtils.GetChapterString(chapter, wave) : chapter + 1;
        Track($"{contents}_fail", ("level", level));
        if (loginCount <= FirstWeekDays)
            Track($"{contents}_fail_Day{loginCount}", ("level", $"{chapter + 1}_{reason}"));
    }

    public static void StageSweep(BattleContents contents, int chapter) => Track($"{contents}_sweep", ("level", chapter + 1));

    public static void UsePickaxe(int level) => Track("use_pickaxe", ("level", level));

    public static void LackCurrency(CurrencyType currency) => Track("lack_currency", ("currency", currency));

    public static void LackCurrency(EventCurrencyType currency) => Track("lack_currency", ("event_currency", currency));

    public static void ContentOpen(ViewLocale locale) => Track("content_open", ("locale", locale));

    public static void UpgradeTier(UpgradeTierType tier, int minorTier)
    {
        if (minorTier < 2)
            Track("upgrade_major_tier", ("tier", tier));
        else
            Track("upgrade_minor_tier", ("tier", $"{tier}-{minorTier}"));
    }

    public static void PurchaseProduct(string pid, int loginCount) => Track("purchase_product", ("pid", pid), ("logincount", loginCount));

    public static void FirstPurchase(string pid, int loginCount) => Track("first_purchase", ("pid", pid), ("logincount", loginCount));

    public static void GetSEpicEquipment(EquipmentKey key) => Track("get_sepic_equipment", ("equipment_key", key));

    public static void UIOpen(string ui) => Track("UI_Open", ("UI", ui));

    public static void SummonLegendBox1() => Track("summon_legend_box_1");

    public static void SummonLegendBox10() => Track("summon_legend_box_10");

    public static void WorkShopCreate(int chapter, int workshopLevel) =>
        Track("workshop_create", ("chapter", chapter + 1), ("workshop_level", workshopLevel));

    public static void WorkShopLevel(int workshopLevel) => Track("workshop_level", ("level", workshopLevel));

    public static void StatueLevel(int statueLevel) => Track("statue_level", ("level", statueLevel));

    public static void StatueCreate(int chapter, int createCount) =>
        Track("statue_create", ("chapter", chapter + 1), ("create_count", createCount));

    public static void SelectAugmentSkill(string skillName) => Track("select_skill_augment", ("skill_name", skillName));

    public static void SelectSkill(string skillName) => Track("select_skill", ("skill_name", skillName));

    public static void BuyShopItem(string itemName) => Track("Shop_Buy", ("item", itemName));

    public static void DataLoadingFail() => Track("DataLoadingFail", ("Server", FunctionManager.Server));

    private static void Track(string name, params (string Key, object? Value)[] parameters) =>
        Log.Info($"[Event] {name.ToLowerInvariant()} "
            + $"{string.Join(' ', parameters.Select(static entry => FormattableString.Invariant($"{entry.Key}={entry.Value}")))}");
}
