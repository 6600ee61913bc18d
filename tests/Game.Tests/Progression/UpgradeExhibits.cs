using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public sealed class Upgrades : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnUpgrade");
}

public sealed class UpgradeLadder : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupPreviewUpgrade>();
}

public sealed class TierUp : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop<PopupTierUpResult>();
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press("btnClose");
    }
}

public sealed class NewAbility : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var gift = new ItemAbility(AbilityType.IdleReward, 0.1f);
        Main.Instance.Get<AbilityManager>().Add(gift);
        screens.Pop<PopupGetAbility>(popup => popup.SetData(gift));
    }
}
