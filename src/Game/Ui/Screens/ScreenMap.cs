namespace Quorvane.Ui;

/// <summary>Registers the screens of one area. Subclasses are found by reflection.</summary>
public abstract class ScreenList
{
    public abstract void AddTo(ScreenMap screens);

    /// <summary>A service for a screen's constructor.</summary>
    protected static T Get<T>() where T : class => Main.Instance.Get<T>();
}

/// <summary>Knows how to create each panel and popup.</summary>
public sealed class ScreenMap
{
    private static readonly Type[] Lists =
        [.. typeof(ScreenMap).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(ScreenList)))];

    private readonly Dictionary<PanelType, Func<Panel>> _panels = [];
    private readonly Dictionary<PopupType, Func<Popup>> _popups = [];
    private readonly Dictionary<Type, PopupType> _typeOf = [];

    public static ScreenMap OfAllAreas()
    {
        var screens = new ScreenMap();
        foreach (var list in Lists)
            ((ScreenList)Activator.CreateInstance(list)!).AddTo(screens);
        return screens;
    }

    public void Add(PanelType type, Func<Panel> make) => _panels.Add(type, make);

    public void Add<T>(PopupType type, Func<T> make) where T : Popup
    {
        _popups.Add(type, make);
        _typeOf.Add(typeof(T), type);
    }

    /// <summary>For popup types that share one class, such as those of the festivals. They can only be opened by type.</summary>
    public void AddSharedClass(PopupType type, Func<Popup> make) => _popups.Add(type, make);

    public PopupType TypeOf<T>() where T : Popup => _typeOf[typeof(T)];

    internal Panel? Make(PanelType type) => _panels.GetValueOrDefault(type)?.Invoke();

    internal Popup? Make(PopupType type) => _popups.GetValueOrDefault(type)?.Invoke();
}
