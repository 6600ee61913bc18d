namespace Quorvane.Registry;

/// <summary>
/// Holds every service. Services get each other by constructor; code assembling services or screens takes them from here.
/// Global ones live as long as the game, the others for one game scene and are also enrolled with the registry of each role.
/// </summary>
public sealed class Main : IDisposable
{
    private readonly OrderedDictionary<Type, IManager> _managers = [];
    private readonly OrderedDictionary<Type, IManager> _globalManagers = [];
    private bool _isInitialized;
    private SaveData? _saveData;

    public static Main Instance => Session.State<Main>();

    /// <summary>Registers under the type argument; the first of a type wins.</summary>
    public void Register<T>(T manager) where T : IManager
    {
        if (manager is IGlobalManager)
            _globalManagers.TryAdd(typeof(T), manager);
        else
            RegisterInGame(manager);
    }

    /// <summary>The service of that type, which must exist.</summary>
    public T Get<T>() where T : class =>
        Find<T>() ?? throw new InvalidOperationException($"{typeof(T).Name} is not registered.");

    /// <summary>The service of that type; null if the game runs without it.</summary>
    public T? Find<T>() where T : class =>
        (_globalManagers.GetValueOrDefault(typeof(T)) ?? _managers.GetValueOrDefault(typeof(T))) as T;

    /// <summary>Adopts a loaded save and migrates it. Services see it from the next <see cref="Init"/> on.</summary>
    public void SetSaveData(SaveData saveData)
    {
        var playData = saveData.PlayData;
        playData.Version ??= new VersionData();
        playData.Info ??= new InfoData { CreateTime = TimeUtils.GetCurrentTime() };
        playData.Portrait ??= new PortraitSaveData();
        new MigrationSystem().RunMigration(saveData);
        _saveData = saveData;
    }

    /// <summary>Creates the role registries; those with records enroll with the save before any service.</summary>
    public void Init(IStatData statData)
    {
        _isInitialized = true;
        var saveData = _saveData ?? throw new InvalidOperationException("No save has been adopted.");
        var statManager = new StatManager(statData, saveData);
        Register(statManager);
        var saves = new SaveManager(Find<NetworkManager>(), statManager, saveData);
        var quests = new QuestManager();
        Register(saves);
        Register(new ResetManager());
        Register(new ItemManager(saves, quests));
        Register(quests);
        Register(new ShopManager(saves));
    }

    public void BindContentLockManager()
    {
        var locks = Get<IContentLockManager>();
        foreach (var binder in _managers.Values.OfType<IContentLockBinder>())
            binder.SetContentLockManager(locks);
    }

    public void Reset(ResetCycle resetCycle, long resetTime) => Get<ResetManager>().Reset(resetCycle, resetTime);

    public void InitBadge()
    {
        foreach (var handler in _managers.Values.OfType<IBadgeHandler>())
            handler.CheckBadge();
    }

    /// <summary>Ends a game scene. Global services and the adopted save stay.</summary>
    public void Clear()
    {
        QuestDataExtension.ClearQuestProgressCalculator();
        foreach (var manager in _managers.Values)
            manager.Dispose();
        _managers.Clear();
        _isInitialized = false;
        TimeUtils.ClearSubscribe();
    }

    public void Dispose()
    {
        Clear();
        _saveData = null;
    }

    private void RegisterInGame<T>(T manager) where T : IManager
    {
        if (_managers.ContainsKey(typeof(T)))
            return;
        if (!_isInitialized)
            Log.Error($"[Main] {typeof(T).Name} is registered before Init.");
        _managers.Add(typeof(T), manager);
        Enroll<ShopManager, IShopHandler>(manager);
        Enroll<SaveManager, ISaveHandler>(manager);
        Enroll<StatManager, IStatHandler>(manager);
        Enroll<ItemManager, IItemHandler>(manager);
        Enroll<QuestManager, IQuestHandler>(manager);
        Enroll<ResetManager, IResetHandler>(manager);
    }

    private void Enroll<TRegistry, TRole>(IManager manager)
        where TRegistry : class, IManagerRegistry<TRole>
        where TRole : IManager
    {
        if (manager is TRole handler)
            Get<TRegistry>().Register(handler);
    }
}
