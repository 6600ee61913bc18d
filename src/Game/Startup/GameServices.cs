namespace Quorvane.Startup;

/// <summary>Creates every service of the game scene. This order is also the one in which they bind their part of the save and check their badges.</summary>
internal static class GameServices
{
    public static void Create()
    {
        var main = Main.Instance;
        var (items, quests) = (main.Get<ItemManager>(), main.Get<QuestManager>());
        var (saves, stats, network) = (main.Get<SaveManager>(), main.Get<StatManager>(), main.Find<NetworkManager>());

        var timers = Add(new TimerManager());
        var currencies = Add(new CurrencyManager(quests));
        Add(new EventCurrencyManager());
        var abilities = Add(new AbilityManager(stats));
        var stages = Add(new StageManager(items, quests, abilities, Add(new BattleStageDataManager(abilities))));
        var portraits = Add(new PortraitManager(saves, items, stages));
        currencies.BindManagers(stages.Definitions);
        Add(new MasteryManager(items, quests, stats));
        var upgrades = Add(new UpgradeManager(items, quests, saves, stats));
        var codex = Add(new CodexManager(items, stages, Add(new SkillManager()), stats));
        Add(new HiddenBoxManager(quests, stages));
        var challenges = Add(new ChallengeModeManager(quests, stages));
        var equipment = Add(new EquipmentManager(items, quests, codex, stats));
        var boxes = Add(new EquipmentShopManager(items, quests, equipment));
        var stones = Add(new SpiritStoneManager(items, quests, stages, saves, stats));
        Add(new MineManager(items, quests, stages, abilities, timers, saves));
        Add(new StatueManager(items, quests, stages, saves, stats));
        Add(new EnergyManager(abilities, items, timers));
        var checkIn = Add(new CheckIn7EventManager(items));
        var beginners = Add(new Quest7DaysEventManager(items));
        var welcome = Add(new FirstPurchasePackageManager(items, stages, equipment));
        var offers = Add(new TimeLimitedPackageManager(items, stages, equipment, saves));
        var locks = Add<IContentLockManager>(new ContentLockManager(stages, boxes, stones, beginners, checkIn, welcome, offers));
        Add<INavigationManager>(new NavigationManager(locks, stages));
        var mails = Add(new MailManager(items, saves, main.Get<ShopManager>(), timers, network?.DocumentManager));
        Add(new SettingManager(items, saves, network));
        var announcements = Add(new AnnouncementManager(network));
        if (network is not null)
            Add(new CouponManager(network));
        Add(new SpecialPackageManager(items, stages));
        Add(new PackageShopManager(items, stages));
        Add(new ChapterPackageManager(items, stages));
        var gems = Add(new GemShopManager(items, stages));
        Add(new CommonShopManager(items, quests, stages));
        Add(new SubscribeManager(items));
        Add(new PassManager(items, mails));
        Add(new MonsterManager());
        Add(new FollowedRun());
        Add(new CharacterManager(items, stats));
        Add(new DailyQuestManager(items, quests));
        Add(new RepeatQuestManager(items));
        Add(new HonorManager(items, saves, stages, challenges, network));
        Add(new TutorialManager());
        var eventServices = new EventServices(items, quests, saves, timers, mails, locks, stages, network);
        Add(new RushEventManager(eventServices));
        Add(new RushEventShop(items, stages));
        Add(new PvpManager(items, quests, stages, saves, portraits, mails, network));
        Add(new PvpShop(items, stages, equipment));
        var events = Add(new EventManager(eventServices));
        stages.Definitions.IdleBonuses.Add(events.AppendIdleBonusRewards);
        var artifacts = Add(new ArtifactManager(items, stats));
        Add(new ArtifactBoxManager(items, artifacts));
        var runes = Add(new RuneManager(items, stats));
        Add(new RuneExcavationManager(items, saves));
        Add(new RelicManager(items, stats, new RelicUnlockChecker(stages)));
        Add(new FriendManager(items, network));
        Add(new RuneDungeonManager(items, quests, stages, saves, mails, network));
        Add(new RuneDungeonShop(items, stages, runes));

        TicketPools.All.Clear();
        TicketPools.All.Add(new EquipmentTickets(equipment, items));
        TicketPools.All.Add(new ArtifactTickets(artifacts, items));
        TicketPools.All.Add(new RuneTickets(runes, items));
        main.BindContentLockManager();
        QuestProgressCalculator.RegisterAll(stages, upgrades, saves);
        stats.InitOrderedHandlers();
        saves.InitSaveData();
        _ = announcements.LoadNotices();
        // A new player's account is created during his first battle; his mail is fetched then.
        if (network?.GetUserNumberId() > 0)
            mails.InitMail();
        main.Get<ResetManager>().SetSubscribeTimeChange();
        new AfterMigrationSystem().RunMigration(saves.GetSaveData());
        main.InitBadge();
        // Newly unlocked content may have a badge at once.
        stages.OnStageProgress.Skip(1).Subscribe(_ => main.InitBadge());
        stages.OnNewMonster.Subscribe(_ => codex.CheckBadge());
    }

    /// <summary>Returns the registered service: the first of a type is kept.</summary>
    private static T Add<T>(T manager) where T : class, IManager
    {
        Main.Instance.Register(manager);
        return Main.Instance.Get<T>();
    }
}
