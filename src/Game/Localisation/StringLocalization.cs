namespace Quorvane.Localisation;

/// <summary>Keeps a caption that no code sets in the chosen language.</summary>
public sealed class StringLocalization(string key, Action<string> show) : Component
{
    private IDisposable? _subscription;

    protected override void Started()
    {
        if (key.Length > 0)
            _subscription = Lang.SubscribeLanguage(_ => show(Lang.GetStringFromKey(key)));
    }

    protected override void Destroyed() => _subscription?.Dispose();
}
