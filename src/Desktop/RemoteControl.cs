using System.Globalization;
using Engine;
using Engine.Interface;
using Engine.Text;

namespace Quorvane.Desktop;

/// <summary>
/// Lets tests play the real program: each line on standard input is a command, answered by one line
/// that starts with "= ". Controls are addressed by name and clicked where they are, as with the mouse.
/// </summary>
internal sealed class RemoteControl(Game game)
{
    public const string ReplyPrefix = "= ";

    private readonly MainLoop _loop = (MainLoop)SynchronizationContext.Current!;
    private long _lastFrame = -1;

    public void Begin() => new Thread(Listen) { Name = "Remote control", IsBackground = true }.Start();

    /// <summary>False if the control is missing, disabled or covered.</summary>
    public bool Click(string name)
    {
        if (game.Tree.TryFind<Node>(name) is not { } control || control is Button { IsEnabled: false })
            return false;
        if (game.Tree.ClickPointOf(control) is { } clickPoint)
        {
            game.PointerPressed(clickPoint);
            game.PointerReleased(clickPoint);
            return true;
        }
        // It may only have been scrolled out of view; then the next click finds it.
        for (var ancestor = control.Parent; ancestor is not null; ancestor = ancestor.Parent)
            (ancestor as Scroll)?.ShowInMiddle(control);
        return false;
    }

    private void Listen()
    {
        while (Console.ReadLine() is { } line)
        {
            // One command per frame, so that the next one sees its effect.
            while (_lastFrame >= 0 && _lastFrame == game.Tree.World.Frame)
                Thread.Sleep(1);
            _loop.Post(() =>
            {
                _lastFrame = game.Tree.World.Frame;
                Console.WriteLine(ReplyPrefix + Execute(line));
            });
        }
        // The test is gone; an unseen game would run forever, or wait for an answer about its last save.
        for (; ; Thread.Sleep(1000))
            _loop.Post(() => game.Tree.Device?.Quit());
    }

    private string Execute(string line)
    {
        var words = line.Split(' ', 2);
        var (command, argument) = (words[0], words.Length > 1 ? words[1] : "");
        return command switch
        {
            "click" => Click(argument).ToString(),
            "shows" => game.Tree.Shows(argument).ToString(),
            "read" => game.Tree.TryFind<Node>(argument) is { } control ? Read(control) : "",
            "controls" => game.Tree.ListButtons(),
            "point" => game.Tree.TryFind<Node>(argument) is { } control ? DisplayPointOf(control) : "",
            "picture" => SavePicture(argument),
            "frames" => game.Tree.World.Frame.ToString(CultureInfo.InvariantCulture),
            "hurry" => (game.StepsPerFrame = int.Parse(argument, CultureInfo.InvariantCulture)).ToString(CultureInfo.InvariantCulture),
            _ => "Unknown command " + command,
        };
    }

    /// <summary>A control's text: a label's own, or that of all labels on it.</summary>
    private static string Read(Node control) =>
        string.Join(' ', control.All().OfType<Label>().Where(static label => label.IsShown).Select(static label => new RichText(label.Text).Plain))
            .ReplaceLineEndings(" ");

    /// <summary>Where to click with a mouse; empty while the control is covered.</summary>
    private string DisplayPointOf(Node control) =>
        game.Tree.ClickPointOf(control) is { } clickPoint && ((Device)game.Tree.Device!).ToDisplay(clickPoint) is var point ? $"{point.X:0} {point.Y:0}" : "";

    private string SavePicture(string path)
    {
        game.Tree.WritePicture(path);
        return path;
    }
}
