using Engine.Interface;
using Engine.Sound;
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class InputMethodTests : IDisposable
{
    private readonly TextField _field = new TextField(TestTree.Plain).At(0, 0, 600, 60);
    private readonly TextField _nextField = new TextField(TestTree.Plain).At(0, 100, 600, 60);
    private readonly TestTree _test;
    private readonly InputMethod _inputMethod;
    private readonly TypingDevice _device = new();

    public InputMethodTests()
    {
        _test = new TestTree(_field, _nextField);
        _inputMethod = _test.Tree.InputMethod;
        _test.Tree.Device = _device;
        _test.Tree.Focus(_field);
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void A_click_types_the_unfinished_letter_once()
    {
        _inputMethod.Type("길");
        _inputMethod.Compose("동");
        _test.Click(10, 130);
        // Some input methods type it as well.
        _inputMethod.Compose("");
        _inputMethod.Type("동");
        Assert.Equal(("길동", ""), (_field.Value, _nextField.Value));

        _inputMethod.Compose("동");
        _inputMethod.Type("동");
        Assert.Equal("동", _nextField.Value);
    }

    /// <summary>The window accepts it then.</summary>
    [Fact]
    public void Leaving_the_window_types_the_unfinished_letter_once()
    {
        _inputMethod.Compose("동");
        _inputMethod.Accept();
        _inputMethod.Type("동");
        Assert.Equal("동", _field.Value);
    }

    /// <summary>Some systems report the keys that it uses.</summary>
    [Theory]
    [InlineData(Key.Backspace)]
    [InlineData(Key.Enter)]
    public void Keys_only_change_the_unfinished_letter(Key key)
    {
        _field.Submitted = () => Assert.Fail("Submitted without the last letter.");
        _inputMethod.Type("길");
        _inputMethod.Compose("동");
        Assert.True(_test.Tree.HandleKey(new KeyPress(key, true)));
        Assert.Equal("길동", _field.Text);
    }

    [Fact]
    public void It_is_off_while_there_is_no_field()
    {
        _test.Step(0.02f);
        Assert.True(_device.IsTyping);

        _inputMethod.Compose("동");
        _field.IsVisible = false;
        _test.Step(0.02f);
        Assert.False(_device.IsTyping);

        _field.IsVisible = true;
        _test.Step(0.02f);
        Assert.True(_device.IsTyping);
        Assert.Equal("동", _field.Value);
    }

    [Fact]
    public void It_has_a_frame_to_answer_a_click_before_it_is_turned_off()
    {
        _test.Step(0.02f);
        _inputMethod.Compose("동");
        _test.Click(10, 500);
        _test.Step(0.02f);
        Assert.True(_device.IsTyping);
        _test.Step(0.02f);
        Assert.False(_device.IsTyping);
    }

    private sealed class TypingDevice : IDevice
    {
        public bool IsTyping { get; private set; }
        public bool IsMinimized => false;
        public string Clipboard { get; set; } = "";
        public int FrameRate { get; set; }
        public bool IsFullScreen { get; set; }
        public Mixer Sound { get; } = new();
        public void Open(Uri address) { }
        public void StartTyping(SKRect caret) => IsTyping = true;
        public void StopTyping() => IsTyping = false;
        public void Quit() { }
    }
}
