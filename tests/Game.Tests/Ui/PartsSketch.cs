namespace Quorvane.Tests.Ui;

/// <summary>What many screens are made of, side by side.</summary>
public sealed class PartsSketch : IExhibit
{
    private readonly IButtonLock _locked = new Lock();

    public Node Build()
    {
        var reel = new SlotMachineSlot();
        reel.Initialize(["Sword", "Bow", "Shield"], "Dagger", SlotStopStyle.Overshoot);
        reel.StartSlot(2, 20);
        return Column(
            new TabButtonGroup().Tab("tabA", () => "Equipment").Tab("tabB", () => "Runes", () => true)
                .Tab("tabC", () => "Pets", contentLock: _locked).High(112),
            Row(Gauge("gauge", () => 37, () => 50).Sized(480, 52), Stars(() => 3), Stars(() => 7)).Spaced(24),
            Row(StatLine("attack", () => "Attack", () => "48.2M").Wide(420),
                BenefitTag(() => 5, isDiscount: false), BenefitTag(() => 30, isDiscount: true)).Spaced(24),
            Row(MonsterCell(() => MonsterKey.Monster_Footman, () => false), MonsterCell(() => MonsterKey.Monster_HeavyKnight, () => true),
                Group(reel.Filling(8)).OnWell().Sized(180, 300), new FigureImage("Tuskel").Sized(300, 300)).Spaced(24),
            Row(Button("btnLocked", () => { }, () => "Locked").LockedBy(_locked),
                Button("btnSmall", () => { }, () => "Sell 120 pieces of equipment").Wide(420)).Spaced(24),
            Injector.Create<MenuColumn>().AddCard(ViewLocale.MainPopupPass, badge: () => true)
                .AddCard(ViewLocale.MainRanking).AddCard(ViewLocale.MainPopupMail))
            .Spaced(36).Padded(24, 48).OnPanel().Filling();
    }

    private sealed class Lock : IButtonLock
    {
        public bool IsVisibleLock() => false;

        public bool IsInteractableLock() => true;

        public string GetLockDescription() => "Clear Chapter 20";
    }
}
