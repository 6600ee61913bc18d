namespace Quorvane.Tests.Ui;

public sealed class WidgetTests
{
    [Theory]
    [InlineData(1, "1/2")]
    [InlineData(2, "2/2")]
    [InlineData(17, "17")]
    public void An_amount_above_the_refill_limit_shows_no_limit(int owned, string text) => Assert.Equal(text, Widgets.StockText(owned, 2));

    [Fact]
    public void An_empty_stock_is_red()
    {
        BigInteger owned = 1;
        using var stage = new Stage();
        var label = stage.Show(StockLabel("txtStock", () => owned, () => 2));
        Assert.Null(label.Color);
        owned = 0;
        stage.Step(0.1f);
        Assert.Equal(("0/2", Palette.Bad), (label.Text, label.Color));
    }

    [Fact]
    public void Short_lists_follow_their_entries()
    {
        var (items, isOpen) = (new List<string> { "a", "b" }, true);
        using var stage = new Stage();
        var column = stage.Show(Column().Each(() => items, item => Label("txt", () => item()).ShownWhile(() => item() != "hidden")).ShownWhile(() => isOpen));
        Assert.Equal(["a", "b"], Shown());

        items.AddRange(["hidden", "d"]);
        items[0] = "A";
        Assert.Equal(["A", "b", "d"], Shown());

        items.RemoveRange(1, 3);
        Assert.Equal(["A"], Shown());

        isOpen = false;
        items.Clear();
        stage.Step(0.1f);
        isOpen = true;
        Assert.Empty(Shown());

        IEnumerable<string> Shown()
        {
            stage.Tree.Refresh();
            return column.Children.OfType<Label>().Where(label => label.IsShown).Select(label => label.Text);
        }
    }

    [Fact]
    public void A_flash_is_removed_when_the_player_leaves_before_its_end()
    {
        using var stage = new GameStage();
        var slot = stage.Show(new Node().Sized(100, 100));
        slot.Flash();
        stage.Step(0.1f);

        slot.IsVisible = false;
        stage.Step(0.1f);
        slot.IsVisible = true;
        Assert.Empty(slot.Children);
    }

    [Fact]
    public void Stat_lists_show_important_stats_even_at_zero()
    {
        using var stage = new Stage();
        var table = new StatTable();
        table.ShowFighter(new Dictionary<StatType, BigNumber>
        {
            [StatType.GoldGain_Battle] = 0.5f,
            [StatType.Evasion] = 0,
            [StatType.ExpGain] = 0,
            [StatType.Hp_Mult] = 2,
            [StatType.Attack] = 7,
        }, showsCaps: false);
        var list = stage.Show(table.Build("stats", 800).Sized(800, 900));
        stage.Step(0.1f);
        Assert.Equal(["Attack", "Evasion", "Battle gold"],
            list.Content.Children.Select(static row => row.FindShown("txtStatName")).OfType<Label>().Select(static name => name.Text));
    }

    [Fact]
    public void Controls_read_and_write_their_values()
    {
        var (isOn, amount, server) = (false, 0.3f, 0);
        using var stage = new Stage();
        stage.Show(Column(
            Toggle("toggle", () => isOn, on => isOn = on, () => "Sell"),
            Slider("slider", () => amount, value => amount = MathF.Round(value, 1)),
            Dropdown("servers", () => 3, index => $"Server {index}", () => server, index => server = index, index => index == 1)));
        stage.Tree.Press("toggle");
        stage.Tree.Find<Slider>("slider").Value = 0.46f;
        Assert.True(isOn);
        Assert.Equal((0.5f, 0.5f), (amount, stage.Tree.Find<Slider>("slider").Value));
        amount = 0.7f;
        stage.Step(0.1f);
        Assert.Equal(0.7f, stage.Tree.Find<Slider>("slider").Value);

        stage.Tree.Press("servers");
        Assert.False(stage.Tree.Press("row1"));
        Assert.True(stage.Tree.Press("row2"));
        Assert.Equal(2, server);
        Assert.Equal("Server 2", stage.Tree.Read("txtChosen"));
        Assert.False(stage.Tree.Shows("row2"));
    }

    [Fact]
    public void An_open_list_shows_what_is_chosen()
    {
        using var stage = new Stage();
        stage.Show(Dropdown("stats", () => 30, index => $"Stat {index}", () => 22, static _ => { }));
        stage.Tree.Press("stats");
        stage.Step(0.1f);
        var row = stage.Tree.Find<Node>("row22").RectOnCanvas();
        Assert.True(stage.Tree.IsReachable(stage.Tree.Find<Node>("row22"), new Vector2(row.MidX, row.MidY)));
    }

    [Fact]
    public void A_disabled_button_looks_disabled_and_ignores_presses()
    {
        var (canPay, bought) = (false, 0);
        using var stage = new Stage();
        stage.Show(Button("btnBuy", () => bought++, () => "Buy").Primary().EnabledWhile(() => canPay).Badged(static () => true));
        Assert.False(stage.Tree.Press("btnBuy"));
        Assert.False(HasBadge());
        Assert.Contains(stage.Tree.Root.All().OfType<Image>(), image => image.Sprite == "button_disabled");
        canPay = true;
        Assert.True(stage.Tree.Press("btnBuy"));
        Assert.Contains(stage.Tree.Root.All().OfType<Image>(), image => image.Sprite == "button_primary");
        Assert.Equal(1, bought);
        stage.Step(0.1f);
        Assert.True(HasBadge());

        bool HasBadge() => stage.Tree.Root.All().OfType<Image>().Any(static image => image is { Sprite: "badge", IsShown: true });
    }

    /// <summary>A list that opens shows its old order for a frame, so its cells read two values in a row.</summary>
    [Fact]
    public void A_gauge_ends_at_what_it_read_last()
    {
        var progress = 10;
        using var stage = new Stage();
        var gauge = stage.Show(Gauge("gauge", () => progress, () => 10));
        progress = 5;
        stage.Step(1);
        gauge.IsVisible = false;
        progress = 1;
        gauge.IsVisible = true;
        stage.Step(0.02f);
        progress = 10;
        for (var frame = 0; frame < 30; frame++)
            stage.Step(0.02f);
        Assert.Equal(1, gauge.Value);
    }
}
