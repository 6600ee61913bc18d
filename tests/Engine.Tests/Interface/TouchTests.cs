using Engine.Interface;

namespace Engine.Tests.Interface;

public sealed class TouchTests
{
    private int _clicks;

    private Button Button => new Button(() => _clicks++).At(100, 100, 200, 100);

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_button()
    {
        using var test = new TestTree(Button);
        test.Click(150, 150);
        Assert.Equal(1, _clicks);

        test.Drag(150, 150, 600, 600);
        test.Drag(600, 600, 150, 150);
        Assert.Equal(1, _clicks);
    }

    /// <summary>It still fades out for a moment.</summary>
    [Fact]
    public void A_window_that_closes_under_the_finger_takes_no_click()
    {
        var window = new Node().Filling().With(Button);
        using var test = new TestTree(window);
        test.Tree.Pointer.Press(new(150, 150));
        window.IsInert = true;
        test.Tree.Pointer.Release(new(150, 150));
        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void A_button_that_vanishes_right_before_the_release_takes_no_click()
    {
        var isOpen = true;
        var button = Button;
        button.VisibleWhile = () => isOpen;
        using var test = new TestTree(button);
        test.Tree.Pointer.Press(new(150, 150));
        isOpen = false;
        test.Tree.Pointer.Release(new(150, 150));
        Assert.Equal(0, _clicks);
    }

    [Fact]
    public void The_topmost_node_gets_the_touch()
    {
        var hole = new HoleCover(default) { Center = new(150, 150), Radius = 20 }.Filling();
        using var test = new TestTree(Button, hole);
        test.Click(150, 150);
        test.Click(250, 150);
        Assert.Equal(1, _clicks);

        hole.IsVisible = false;
        test.Click(250, 150);
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void A_click_outside_the_canvas_hits_only_nodes_that_fill_it()
    {
        var clicks = 0;
        var background = new Button(() => clicks++).Filling();
        using var test = new TestTree(background, Button.At(0, 100, 200, 100));
        test.Click(-300, 150);
        Assert.Equal((0, 0), (clicks, _clicks));
        test.Click(-300, 500);
        Assert.Equal((1, 0), (clicks, _clicks));
    }

    [Fact]
    public void A_double_click_doesnt_reach_what_the_first_click_has_opened()
    {
        var opened = Button;
        opened.IsVisible = false;
        using var test = new TestTree(new Button(() => opened.IsVisible = true).At(100, 100, 200, 100), opened);
        test.Click(150, 150);
        test.Step(0.4f);
        test.Click(150, 150);
        Assert.Equal(0, _clicks);

        test.Step(0.6f);
        test.Click(150, 150);
        test.Click(150, 150);
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void Quick_clicks_dont_reach_a_new_button_until_the_player_has_seen_it()
    {
        var opened = Button;
        opened.IsVisible = false;
        using var test = new TestTree(new Button(() => opened.IsVisible = true).At(100, 100, 200, 100), opened);
        for (var click = 0; click < 5; click++)
        {
            test.Click(150, 150);
            test.Step(0.22f);
        }
        Assert.Equal(0, _clicks);
        test.Click(150, 150);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void A_click_just_outside_a_small_button_hits_it()
    {
        using var test = new TestTree(Button.Sized(44, 44));
        test.Click(82, 162);
        test.Click(78, 122);
        test.Click(122, 166);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void Small_buttons_side_by_side_dont_take_each_others_clicks()
    {
        using var test = new TestTree([.. Enumerable.Range(0, 3).Select(index => new Button(() => _clicks = index).At(100 + 40 * index, 100, 38, 38))]);
        for (var index = 0; index < 3; index++)
        {
            foreach (var y in new[] { 119, 95, 143 })
            {
                _clicks = -1;
                test.Click(119 + 40 * index, y);
                Assert.Equal(index, _clicks);
            }
        }
    }

    [Fact]
    public void A_click_with_a_trembling_hand_at_the_edge_of_a_button_counts()
    {
        using var test = new TestTree(Button.Sized(860, 100));
        foreach (var (x, y) in new[] { (103, 150), (957, 150), (300, 102), (300, 198) })
        {
            _clicks = 0;
            test.Tree.Pointer.Press(new(x, y));
            test.Step(0.1f);
            test.Tree.Pointer.Move(new(x + 1, y));
            test.Step(0.1f);
            test.Tree.Pointer.Release(new(x + 1, y));
            Assert.Equal(1, _clicks);
            test.Step(2);
        }
    }

    [Fact]
    public void After_sliding_off_a_button_the_next_one_can_be_clicked_at_once()
    {
        using var test = new TestTree(new Button().At(100, 300, 200, 100).Named("btnLeft"), Button);
        test.Drag(150, 350, 150, 150);
        test.Click(150, 150);
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void Quick_clicks_close_one_popup_after_the_other()
    {
        var popups = Enumerable.Range(0, 3).Select(static _ => new Node().Filling()).ToList();
        using var test = new TestTree(
            [.. popups.Select(popup => popup.With(new Button(() => popup.IsVisible = false).At(100, 100, 200, 100).Named("btnClose")))]);
        test.Step(0.1f);
        for (var openCount = 3; openCount > 0; openCount--)
        {
            Assert.Equal(openCount, popups.Count(static popup => popup.IsVisible));
            test.Click(150, 150);
            test.Step(0.1f);
        }
        Assert.DoesNotContain(popups, static popup => popup.IsVisible);
    }

    [Fact]
    public void Holding_repeats_until_released_left_or_disabled()
    {
        var button = Button;
        button.RepeatInterval = 0.02f;
        using var test = new TestTree(button);
        test.Tree.Pointer.Press(new(150, 150));
        test.Step(0.48f);
        Assert.Equal(0, _clicks);
        test.Step(0.1f);
        Assert.InRange(_clicks, 4, 6);

        var before = _clicks;
        test.Tree.Pointer.Move(new(900, 900));
        test.Step(0.5f);
        test.Tree.Pointer.Release(new(900, 900));
        Assert.Equal(before, _clicks);

        test.Click(150, 150);
        Assert.Equal(before + 1, _clicks);

        test.Tree.Pointer.Press(new(150, 150));
        button.IsEnabled = false;
        test.Step(1);
        Assert.Equal(before + 1, _clicks);

        var asked = 0;
        (button.IsEnabled, button.MayClick) = (true, () => ++asked < 3);
        test.Tree.Pointer.Press(new(150, 150));
        test.Step(1);
        Assert.Equal(3, asked);
        Assert.True(button.Scale.X >= 1, "It still looks pressed.");
    }

    [Fact]
    public void A_button_is_sunk_while_held_and_rests_once_the_mouse_has_left()
    {
        var button = Button;
        using var test = new TestTree(button);
        test.Tree.Pointer.Press(new(150, 150));
        test.Step(0.5f);
        Assert.Equal(0.95f, button.Scale.X);

        test.Tree.Pointer.Release(new(150, 150));
        test.Step(0.02f);
        test.Tree.Pointer.Move(new(900, 900));
        test.Step(0.5f);
        Assert.Equal(1, button.Scale.X);
    }

    [Fact]
    public void A_guarded_button_takes_one_click_per_half_second_even_while_paused()
    {
        var button = Button;
        button.ClickCooldown = 0.5f;
        using var test = new TestTree(button);
        test.World.HoldTime();
        test.Click(150, 150);
        test.Step(0.4f);
        test.Click(150, 150);
        Assert.Equal(1, _clicks);
        test.Step(0.2f);
        test.Click(150, 150);
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void A_drag_on_a_button_scrolls_the_list_below_it_which_keeps_moving()
    {
        var list = new Flow(isRow: false).With(new Button(() => _clicks++).Sized(300, 400), new Node().Sized(300, 4000));
        var scroll = new Scroll(list).At(100, 100, 300, 500);
        using var test = new TestTree(scroll);
        test.Drag(200, 400, 200, 250);
        Assert.Equal(0, _clicks);
        var released = scroll.Offset.Y;
        Assert.InRange(released, 130, 150);

        test.Step(3);
        Assert.True(scroll.Offset.Y > released + 50);
        scroll.Offset = new(0, 9000);
        Assert.Equal(4412 - 500, scroll.Offset.Y);

        (scroll.IsVisible, scroll.IsVisible) = (false, true);
        Assert.Equal(0, scroll.Offset.Y);
        scroll.Offset = new(0, 350);
        test.Click(200, 90);
        Assert.Equal(0, _clicks);
        test.Click(200, 110);
        Assert.Equal(1, _clicks);

        test.Drag(200, 400, 200, 250);
        test.Click(200, 500);
        var stopped = scroll.Offset.Y;
        test.Step(0.5f);
        Assert.Equal(stopped, scroll.Offset.Y);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(240)]
    public void A_flicked_list_rolls_as_far_at_any_frame_rate(int framesPerSecond) =>
        Assert.InRange(RollAfterFlick(framesPerSecond) / RollAfterFlick(60), 0.75f, 1.25f);

    /// <param name="length">The number of buttons in the list; a short one has reached its end.</param>
    [Theory]
    [InlineData(40, 0.1f, 0)]
    [InlineData(40, 1, 1)]
    [InlineData(6, 0.1f, 1)]
    public void A_press_stops_a_rolling_list_and_only_clicks_if_it_was_slow(int length, float secondsLater, int clicks)
    {
        var buttons = new Flow(isRow: false).With([.. Enumerable.Range(0, length).Select(_ => new Button(() => _clicks++).Sized(300, 100))]);
        var scroll = new Scroll(buttons).At(100, 100, 300, 500);
        using var test = new TestTree(scroll);
        test.Drag(200, 500, 200, 200);
        test.Step(secondsLater);

        test.Tree.Pointer.Press(new(200, 350));
        var offset = scroll.Offset;
        test.Step(0.1f);
        test.Tree.Pointer.Release(new(200, 350));
        Assert.Equal((offset, clicks), (scroll.Offset, _clicks));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_list_stops_when_it_is_held_still_or_the_pointer_is_lost(bool isHeld)
    {
        var scroll = new Scroll(new Node().Sized(300, 4000)).At(100, 100, 300, 500);
        using var test = new TestTree(scroll);
        var pointer = test.Tree.Pointer;
        pointer.Press(new(200, 500));
        for (var y = 480; y >= 200; y -= 20)
        {
            pointer.Move(new(200, y));
            test.Step(0.02f);
        }
        if (isHeld)
        {
            test.Step(0.5f);
            // The finger slips on release.
            pointer.Release(new(200, 199));
        }
        else
            pointer.Cancel();
        test.Step(1);
        Assert.InRange(scroll.Offset.Y, 299, 303);
    }

    [Fact]
    public void A_thumb_moves_between_its_ends()
    {
        var slider = new Slider(new Node(), new Node(), new Node().Sized(40, 40)).At(100, 100, 440, 40);
        var values = new List<float>();
        slider.Changed += value => values.Add(MathF.Round(value, 2));
        using var test = new TestTree(slider);
        test.Drag(120, 120, 920, 120);
        test.Drag(520, 120, 0, 120);
        Assert.Equal([0.2f, 0.4f, 0.6f, 0.8f, 1, 0.87f, 0.74f, 0.61f, 0.48f, 0.35f, 0.22f, 0.09f, 0], values);
    }

    [Fact]
    public void A_dropdown_menu_stays_on_the_canvas()
    {
        var dropdown = new Dropdown(static () => 5, static _ => new Button().Sized(300, 80), static rows => rows.Named("menu"));
        using var test = new TestTree(dropdown.At(100, 1800, 300, 80));
        test.Click(150, 1840);
        test.Step(0.02f);
        var menu = test.Tree.Find<Node>("menu").RectOnCanvas();
        Assert.True(menu.Bottom <= 1800 && menu.Top > 0, menu.ToString());
    }

    [Fact]
    public void A_double_click_leaves_a_dropdown_open_and_outside_it_only_closes_the_menu()
    {
        var dropdown = new Dropdown(static () => 2, static _ => new Button().Sized(300, 80), static rows => rows).At(100, 300, 300, 80);
        using var test = new TestTree(Button.Named("btnBuy"), dropdown);
        test.Click(150, 340);
        test.Click(150, 340);
        Assert.True(dropdown.IsOpen);

        test.Step(0.6f);
        test.Click(150, 150);
        test.Click(150, 150);
        Assert.Equal((false, 0), (dropdown.IsOpen, _clicks));
    }

    [Fact]
    public void A_name_finds_the_topmost_shown_control()
    {
        using var test = new TestTree(
            new Node().Named("below").With(Button.Named("btnOk")),
            new Node().Named("above").With(new Button(() => _clicks += 10).Named("btnOk")));
        Assert.True(test.Tree.Press("btnOk"));
        Assert.True(test.Tree.Press("below/btnOk"));
        Assert.Equal(11, _clicks);

        test.Tree.Find<Button>("btnOk").MayClick = () => false;
        Assert.False(test.Tree.Press("btnOk"));
        Assert.Throws<InvalidOperationException>(() => test.Tree.Press("btnCancel"));
    }

    /// <summary>The hand moves for 0.2 s, and rests for a moment before it lets go.</summary>
    private static float RollAfterFlick(int framesPerSecond)
    {
        var scroll = new Scroll(new Node().Sized(300, 9000)).At(100, 100, 300, 500);
        using var test = new TestTree(scroll);
        test.Tree.Pointer.Press(new(200, 550));
        for (var frame = 1; frame <= framesPerSecond * 4 / 15; frame++)
        {
            test.Tree.Pointer.Move(new(200, 550 - 1500 * Math.Min(0.2f, (float)frame / framesPerSecond)));
            test.World.Step(1f / framesPerSecond);
            test.Tree.Step();
        }
        test.Tree.Pointer.Release(new(200, 250));
        var released = scroll.Offset.Y;
        test.Step(4);
        return scroll.Offset.Y - released;
    }
}
