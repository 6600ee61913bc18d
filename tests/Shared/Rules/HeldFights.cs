namespace Quorvane.Tests;

/// <summary>No fight goes on behind a window. The arena never waits, and the lobby's fight is only a picture.</summary>
internal sealed class HeldFights(ViewTree tree) : IRule
{
    private Popup? _cover;

    public IEnumerable<string> FindBreaches()
    {
        var before = _cover;
        _cover = BattleManager.Instance is { IsBattleStart: true, IsBattleEnd: false, BattleContents: not (BattleContents.PVP or BattleContents.IdleStage), Player.IsDead: false }
            ? FindCover() : null;
        // What has only just opened did so in the middle of a frame.
        if (_cover is not null && _cover == before && Session.Current.World.DeltaTime > 0)
            yield return $"{BattleManager.Instance!.BattleContents} goes on behind {_cover.Name}";
    }

    /// <summary>What a finger meets in the middle of the field.</summary>
    private Popup? FindCover() => UIManager.Instance.Root.Children.OfType<Popup>()
        .LastOrDefault(popup => popup.IsOpen && tree.IsReachable(popup, Camera.Canvas / 2));
}
