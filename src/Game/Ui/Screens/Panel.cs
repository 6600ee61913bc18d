namespace Quorvane.Ui;

/// <summary>A screen that takes the whole canvas. One is shown at a time; <see cref="UIManager.GoPanel(PanelType)"/> opens it.</summary>
public abstract class Panel : GameScreen
{
    /// <summary>The heights of the bars over the lobby's panels.</summary>
    protected const float TopBarHeight = 168;
    protected const float BottomBarHeight = 220;

    /// <summary>The currencies that the top bar shows over this panel.</summary>
    public virtual IReadOnlyList<CurrencyType> Currencies => [CurrencyType.Energy, CurrencyType.Gold, CurrencyType.Gem];

    /// <summary>The place it currently shows.</summary>
    public virtual ViewLocale Locale => ViewLocale.None;

    protected virtual BGMType? Music => null;

    /// <summary>Called on arrival from another panel, but not from a battle.</summary>
    protected internal virtual void OnArrived() { }

    /// <summary>A service for the panel's parts.</summary>
    protected static T Get<T>() where T : class => Main.Instance.Get<T>();

    internal override void Open()
    {
        base.Open();
        if (IsOpen)
            this.SlideIn();
        SFXManager.Instance.SetScreenMusic(Music);
    }

    internal override void Hide()
    {
        base.Hide();
        SFXManager.Instance.SetScreenMusic(null);
    }
}
