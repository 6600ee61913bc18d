using System.Globalization;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

/// <summary>The sample player is at level 21 of 40 in his tier; attack is maxed.</summary>
public sealed class UpgradeScreenTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly UpgradeManager _upgrades = Main.Instance.Get<UpgradeManager>();

    public UpgradeScreenTests()
    {
        _stage.EnterLobby();
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.2f);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_held_button_buys_ten_times_a_second_until_the_next_reward()
    {
        var button = _stage.Tree.Find<Button>("btnUpgradeDefence").RectOnCanvas();
        _stage.Tree.Pointer.Press(new(button.MidX, button.MidY));
        _stage.Step(0.45f);
        Assert.Equal(221, _upgrades.GetTotalStatLevel());
        _stage.Step(0.3f);
        Assert.InRange(_upgrades.GetTotalStatLevel(), 223, 225);

        // Defense maxes out after eight more, so the hold ends one level before the reward.
        _stage.Step(3);
        Assert.Equal((10, 229), (_upgrades.GetNormalizedStatLevelZeroToMax(StatType.Defence), _upgrades.GetTotalStatLevel()));
        Assert.False(_stage.Tree.Shows("btnUpgradeDefence"));
        Assert.Equal("Max for this tier", _stage.Tree.Read("maxGroup"));
        _stage.Tree.Pointer.Release(new(button.MidX, button.MidY));

        button = _stage.Tree.Find<Button>("btnUpgradeHp").RectOnCanvas();
        _stage.Tree.Pointer.Press(new(button.MidX, button.MidY));
        _stage.Step(1);
        Assert.Equal(230, _upgrades.GetTotalStatLevel());
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetAbility));
        Assert.Equal("Lv 1", _stage.Tree.Read("PopupGetAbility/txtLevel"));
    }

    /// <summary>A tier's last level adds more.</summary>
    [Theory]
    [InlineData(220)]
    [InlineData(239)]
    public void A_level_adds_what_its_card_promises(int level)
    {
        BuyUpTo(level);
        _stage.Screens.CloseAllPopup();
        _stage.Step(0.1f);
        var before = _upgrades.GetCurrentStatValue(StatType.Hp).ToDouble();
        var promised = double.Parse(((Label)_stage.Tree.Find<Node>("btnUpgradeHp").Parent!.Find("StatGainText")!).Text, CultureInfo.InvariantCulture);
        _stage.Tree.Press("btnUpgradeHp");
        Assert.Equal(before + promised, _upgrades.GetCurrentStatValue(StatType.Hp).ToDouble(), 0.01);
    }

    [Fact]
    public void The_last_level_of_a_tier_is_celebrated()
    {
        BuyUpTo(240);
        _stage.Screens.CloseAllPopup();
        _stage.Screens.Pop(PopupType.Popup_TierUpResult);
        Assert.Equal(("Silver - 3", "Silver - 4"), (_stage.Tree.Read("txtPrevTierName"), _stage.Tree.Read("txtNextTierName")));
        Assert.Equal(("4.2%", "+0.15%"), (_stage.Tree.Read("txtNextStat"), _stage.Tree.Read("txtDeltaStat")));
        _stage.Tree.Press("btnClose");
        _stage.Tree.Press("btnClose");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_TierUpResult));
        _stage.Step(1.1f);
        _stage.Tree.Press("btnClose");
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_TierUpResult));
        Assert.Equal("Silver - 4", _stage.Tree.Read("gradeText"));
    }

    [Theory]
    [InlineData(null, "Silver - 3")]
    [InlineData("btnPlatinum", "Platinum - 1")]
    [InlineData("btnSilver", "Silver - 3")]
    public void The_ladder_scrolls_to_the_chosen_tier(string? tierButton, string tier)
    {
        _stage.Tree.Press("btnPreview");
        _stage.Step(0.5f);
        if (tierButton is not null)
            _stage.Tree.Press(tierButton);
        _stage.Step(0.5f);
        var list = _stage.Tree.Find<Scroll>("gridController");
        var middle = list.RectOnCanvas().MidY;
        Assert.Equal(tier, list.All().OfType<Label>().Where(static label => label is { Name: "txtGrade", IsShown: true })
            .MinBy(label => Math.Abs(label.RectOnCanvas().MidY - middle))!.Text);
    }

    [Fact]
    public void The_ladder_ticks_a_reward_at_its_level()
    {
        BuyUpTo(229);
        _stage.Tree.Press("btnPreview");
        _stage.Step(0.5f);
        var ticks = Ticks();
        BuyUpTo(230);
        Assert.Equal(ticks + 1, Ticks());

        int Ticks()
        {
            _stage.Step(0.1f);
            return _stage.Tree.Find<Node>("gridController").All().Count(static node => node is Image { Sprite: "ui_check", IsShown: true });
        }
    }

    [Fact]
    public void The_last_tier_shows_the_rewards_that_led_to_it()
    {
        var save = new SaveData { PlayData = { Upgrade = new UpgradeSaveData { TierInfo = new UpgradeTierInfo(UpgradeTierType.GrandMaster, 30) } } };
        save.PlayData.Upgrade.Initialize();
        for (var stat = 0; stat < UpgradeManager.UpgradeStatTypes.Count; stat++)
            save.PlayData.Upgrade.SetStatLevel(stat, 1_020);
        _upgrades.InitSaveData(save, new StatData());
        _stage.Step(0.1f);

        Assert.Equal((4_080, "40/40", "Max level"), (_upgrades.GetTotalStatLevel(), _stage.Tree.Read("slider"), _stage.Tree.Read("maxGroup")));
        var rewards = _stage.Tree.Root.All().OfType<UpgradeProgressBar>().Single().All().OfType<Image>().Select(static image => image.Sprite).ToList();
        Assert.Contains(_upgrades.GetUpgradeReward(4_070)!.GetImage()!.Name, rewards);
    }
    private void BuyUpTo(int level)
    {
        while (_upgrades.GetTotalStatLevel() < level)
            _upgrades.UpgradeStat(UpgradeManager.UpgradeStatTypes.Last(stat => _upgrades.GetNormalizedStatLevelZeroToMax(stat) < 10));
    }
}
