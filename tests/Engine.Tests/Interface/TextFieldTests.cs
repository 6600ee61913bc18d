using Engine.Graphics;
using Engine.Interface;
using Engine.Text;
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class TextFieldTests
{
    private readonly TextField _field = new TextField(TestTree.Plain) { MaxLength = 8 }.At(0, 0, 600, 60);

    [Fact]
    public void Typing_goes_to_the_caret_and_stops_at_the_limit()
    {
        using var test = new TestTree(_field);
        var changes = new List<string>();
        _field.Changed += changes.Add;
        test.Click(10, 30);
        Assert.Same(_field, test.Tree.FocusedField);

        _field.Type("boar");
        _field.HandleKey(new KeyPress(Key.Home, true));
        _field.Type("<\uFFFEb>\n");
        Assert.Equal("<b>boar", _field.Value);
        _field.Type("12345");
        Assert.Equal("<b>1boar", _field.Value);

        Assert.Equal(["boar", "<b>boar", "<b>1boar"], changes);
    }

    [Fact]
    public void A_click_on_its_frame_focuses_the_field()
    {
        var field = new TextField(TestTree.Plain) { TouchMargin = new Insets(28, 22) }.At(28, 22, 600, 60);
        using var test = new TestTree(new Node().At(0, 0, 656, 104).BlockingTouch().With(field));
        test.Click(10, 100);
        Assert.Same(field, test.Tree.FocusedField);
        test.Click(10, 110);
        Assert.Null(test.Tree.FocusedField);
    }

    [Fact]
    public void Tab_moves_through_a_form_and_Enter_submits_it()
    {
        var (password, isSent) = (new TextField(TestTree.Plain).At(0, 100, 600, 60), false);
        using var test = new TestTree(_field, password, new Button().At(0, 200, 600, 100));
        test.Click(10, 30);
        Assert.True(test.Tree.HandleKey(new KeyPress(Key.Tab, true)));
        Assert.Same(password, test.Tree.FocusedField);
        test.Click(10, 250);
        Assert.Same(password, test.Tree.FocusedField);

        Assert.False(test.Tree.HandleKey(new KeyPress(Key.Enter, true)));
        password.Submitted = () => isSent = true;
        Assert.True(test.Tree.HandleKey(new KeyPress(Key.Enter, true)));
        Assert.True(isSent);

        test.Tree.HandleKey(new KeyPress(Key.Tab, true));
        test.Tree.Root.Add(new Node().Filling().BlockingTouch());
        test.Step(0.02f);
        Assert.Null(test.Tree.FocusedField);
    }

    [Fact]
    public void Typing_replaces_the_selection()
    {
        using var test = new TestTree(_field);
        test.Tree.Focus(_field);
        _field.Type("long one");
        _field.HandleKey(new KeyPress(Key.A, true, WithCommand: true));
        _field.Type("new");
        Assert.Equal("new", _field.Value);

        _field.HandleKey(new KeyPress(Key.A, true, WithCommand: true));
        _field.Compose("にh");
        Assert.Equal("にh", _field.Text);
        _field.Type("日");

        test.Click(10, 30);
        test.Click(10, 30);
        _field.HandleKey(new KeyPress(Key.Backspace, true));
        Assert.Equal("", _field.Value);
    }

    [Fact]
    public void A_hint_stays_until_something_is_typed()
    {
        using var test = new TestTree(_field);
        _field.Hint = "name";
        test.Tree.Focus(_field);
        Assert.Equal("name", _field.Text);
        _field.Type("b");
        Assert.Equal("b", _field.Text);
    }

    [Fact]
    public void A_composition_is_shown_but_not_part_of_the_value()
    {
        using var test = new TestTree(_field);
        test.Tree.Focus(_field);
        _field.Type("ab");
        _field.HandleKey(new KeyPress(Key.Left, true));
        _field.Compose("にh");
        Assert.Equal(("ab", "aにhb"), (_field.Value, _field.Text));
        _field.Type("日");
        Assert.Equal(("a日b", "a日b"), (_field.Value, _field.Text));
    }

    /// <summary>Others would turn into letters that nobody typed: ™ into TM.</summary>
    [Fact]
    public void Only_wide_letters_and_spaces_count_as_ordinary_ones()
    {
        _field.Value = "Ｋｅｎ　１™ ";
        Assert.Equal("Ken 1™", _field.PlainValue);
    }

    [Fact]
    public void Characters_of_several_code_points_are_deleted_as_one()
    {
        using var test = new TestTree(_field);
        _field.Value = "a👨‍👩‍👧b";
        _field.HandleKey(new KeyPress(Key.Left, true));
        _field.HandleKey(new KeyPress(Key.Backspace, true));
        Assert.Equal("ab", _field.Value);
    }

    [Theory]
    [InlineData("👨‍👩‍👧", false)]
    [InlineData("😀", true)]
    public void A_click_never_puts_the_caret_inside_a_character(string character, bool isPassword)
    {
        using var test = new TestTree(_field);
        _field.IsPassword = isPassword;
        for (var x = 1; x < 100; x += 4)
        {
            _field.Value = character;
            test.Step(0.02f);
            test.Click(x, 30);
            _field.HandleKey(new KeyPress(Key.Backspace, true));
            Assert.Contains(_field.Value, new[] { "", character });
            test.Step(0.02f);
        }
    }

    [Fact]
    public void Invalid_characters_show_a_replacement_character() => Assert.Equal("a\uFFFDb\uFFFD 😀", new RichText("a\uD83Db\uFFFE 😀").Plain);

    [Fact]
    public void Passwords_are_never_shown()
    {
        using var test = new TestTree(_field);
        _field.IsPassword = true;
        _field.Value = "secret";
        Assert.Equal("●●●●●●", _field.Text);
    }

    [Fact]
    public void An_empty_field_shows_where_typing_begins()
    {
        using var test = new TestTree(_field.At(100, 0, 600, 60));
        using var picture = new SKBitmap(1080, 1920);
        using var canvas = new SKCanvas(picture);
        test.Tree.Focus(_field);
        test.Tree.Draw(canvas);
        Assert.Contains(picture.Pixels, static pixel => pixel.Alpha > 0);
    }
}
