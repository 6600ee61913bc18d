namespace Quorvane.Tests;

/// <summary>No fight continues behind a window, except in the arena and the lobby, whose fight is decoration.</summary>
internal sealed class PausedFights(NodeTree tree) : IRule
{
    private Popup? _cover;

    public IEnumerable<string> FindBreaches()
    {
        var before = _cover;
        var mustPause = BattleManager.Instance is { IsBattleStart: true, IsBattleEnd: false, Player.IsDead: false } battle
            && battle.BattleContents is not (BattleContents.PVP or BattleContents.IdleStage);
        _cover = mustPause ? FindCover() : null;
        // A window that just opened did so mid-frame.
        if (_cover is not null && _cover == before && Session.Current.World.DeltaTime > 0)
            yield return $"{BattleManager.Instance!.BattleContents} keeps running behind {_cover.Name}";
    }

    /// <summary>The popup that covers the middle of the field.</summary>
    private Popup? FindCover() => UIManager.Instance.Root.Children.OfType<Popup>()
        .LastOrDefault(popup => popup.IsOpen && tree.IsReachable(popup, Camera.Canvas / 2));
}
