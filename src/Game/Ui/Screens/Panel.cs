namespace Quorvane.Ui;

/// <summary>A screen that takes the whole canvas. One is shown at a time; <see cref="UIManager.GoPanel(PanelType)"/> leads to it.</summary>
public abstract class Panel : GameScreen
{
    /// <summary>How high the bars are that lie over the lobby's panels.</summary>
    protected const float TopBar = 168;
    protected const float BottomBar = 220;

    /// <summary>What of the player's purse the top bar shows over this panel.</summary>
    public virtual IReadOnlyList<CurrencyType> Currencies => [CurrencyType.Energy, CurrencyType.Gold, CurrencyType.Gem];

    /// <summary>The place that is shown now.</summary>
    public virtual ViewLocale Place => ViewLocale.None;

    /// <summary>The panel's own music, if it has any.</summary>
    protected virtual BGMType? Music => null;

    /// <summary>The player has come from another panel, and not back from a battle.</summary>
    protected internal virtual void Reached() { }

    /// <summary>A service for the parts of which the panel puts itself together.</summary>
    protected static T Get<T>() where T : class => Main.Instance.Get<T>();

    internal override void Open()
    {
        base.Open();
        if (IsOpen)
            this.SlideIn();
        SFXManager.Instance.Visit(Music);
    }

    internal override void Hide()
    {
        base.Hide();
        SFXManager.Instance.Visit(null);
    }
}
