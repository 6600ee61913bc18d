using static Quorvane.Events.EventWidgets;
using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Events;

/// <summary>The festival's pass: the progress, and the free and premium rewards.</summary>
internal sealed class PanelEventPass : Flow
{
    public PanelEventPass(EventPassContent pass) : base(isRow: false)
    {
        this.Spaced(16).Across(Align.Stretch).With(
            Column(
                Row(
                    Column(
                        Paragraph("txtPassDesc", () => Lang.GetStringFromKey("shop_desc_" + pass.PremiumProduct.Pid)).Sized(28).Left(),
                        RemainTime(() => pass.Period).Colored(Palette.Muted).Left()).Spaced(6).Across(Align.Stretch).Sharing(),
                    Column(
                        Label("txtPassName", () => pass.PremiumProduct, static product => product.Model.GetName())
                            .Sized(28).Colored(Palette.Value),
                        ShopWidgets.BuyButtons(() => pass.PremiumProduct))
                        .Spaced(4).Across(Align.Stretch).Wide(260).ShownWhile(() => !pass.IsBought)).Spaced(24),
                Row(
                    Icon(new Purse(pass.Points).Icon, 64),
                    PassStepList.StepNumber("txtCurrentLevel", () => pass.ReachedSteps),
                    Gauge("txtGauge", () => pass.CurrentPoint, () => IsFull() ? 0 : pass.Rewards[pass.NextStep].Goal).High(44).Sharing(),
                    PassStepList.StepNumber("txtNextLevel", () => pass.NextStep + 1).ShownWhile(() => !IsFull())).Spaced(16))
                .Spaced(16).Across(Align.Stretch).Padded(28, 20).OnWell(),
            new PassStepList(() => pass, () => ShowRewards(pass.ClaimAll())).Sharing());

        bool IsFull() => pass.IsReached(pass.NextStep);
    }
}
