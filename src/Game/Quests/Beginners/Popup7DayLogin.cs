using SkiaSharp;

namespace Quorvane.Quests;

/// <summary>A present for each of the first seven days.</summary>
public sealed class Popup7DayLogin(CheckIn7EventManager checkIn) : Popup
{
    private const int Columns = 3;
    private const float SlotWidth = 264;
    private const float SlotHeight = 330;

    protected override Node Build()
    {
        var slots = Tiles(Columns).Spaced(16, 16).Wide(Columns * SlotWidth + (Columns - 1) * 16);
        for (var day = 1; day < CheckIn7EventManager.Days; day++)
            slots.Add(Slot(day).High(SlotHeight));
        return Frame(static () => ViewLocale.MainEventCheckIn7Day.GetName(),
            slots,
            Slot(CheckIn7EventManager.Days).Sized(slots.Size.X, SlotHeight),
            CloseButton(Close));
    }

    private UIButton Slot(int day)
    {
        bool IsLocked() => checkIn.GetLoginDays() < day;
        bool IsTaken() => checkIn.GetRewardIndex() >= day;
        bool IsReady() => !IsLocked() && !IsTaken();
        void Claim() => QuestWidgets.ShowRewards(checkIn.ObtainRewards(day));
        var rewards = Row().Spaced(28).Centered(0, 26);
        foreach (var reward in CheckIn7EventManager.GetRewards(day)!)
            rewards.Add(RewardCell(() => reward, 150).Claiming(IsReady, Claim).TickedWhile(IsTaken));
        return Touchable("btnDay" + day, Claim,
            FrameArt("card").Ordered(-2),
            new Box(new SKColor(0), 24) { Border = 8, BorderColor = Palette.Value }.Filling(4).ShownWhile(IsReady),
            Group(new Box(Palette.Well, 16) { Border = 5, BorderColor = Palette.Ink }.Filling()
                    .Bound(() => (IsReady(), IsTaken()),
                        static (box, state) => box.Color = state.Item1 ? Palette.Progress : state.Item2 ? Palette.Rim : Palette.Well),
                Label("txtDay", () => Lang.K.main_daycount(day)).Outlined().Filling()).Filling(24, 20, 24, SlotHeight - 76),
            rewards,
            Icon("ui_lock", 44).Pinned(1, 0, 34, 24).Named("lockGroup").ShownWhile(IsLocked)).EnabledWhile(IsReady).Badged(IsReady);
    }
}
