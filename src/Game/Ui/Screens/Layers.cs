namespace Quorvane.Ui;

/// <summary>The stacking order on the canvas.</summary>
public static class Layers
{
    public const int Panels = 0;

    /// <summary>The lobby's top and bottom bar.</summary>
    public const int Bars = 50;

    public const int Popups = 100;
    public const int Tutorial = 9000;
    public const int Toasts = 9500;

    /// <summary>Currency flying to its counter.</summary>
    public const int Flights = 9900;

    public const int Loading = 10100;
    public const int SceneLoad = 10200;
}
