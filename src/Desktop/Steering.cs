using System.Globalization;
using Engine;
using Engine.Interface;
using Engine.Text;

namespace Quorvane.Desktop;

/// <summary>
/// Lets tests play the real program: a line on the standard input is an order, and each gets one line back that begins
/// with "= ". Controls go by their names and are clicked where they lie, as with the mouse.
/// </summary>
internal sealed class Steering(Game game)
{
    public const string Answer = "= ";

    private readonly MainLoop _loop = (MainLoop)SynchronizationContext.Current!;
    private long _lastFrame = -1;

    public void Begin() => new Thread(Listen) { Name = "Steering", IsBackground = true }.Start();

    /// <summary>False when the control isn't there, is disabled, or something lies on it.</summary>
    public bool Click(string name)
    {
        if (!game.Tree.Shows(name) || game.Tree.Find<Node>(name) is Button { IsEnabled: false })
            return false;
        var control = game.Tree.Find<Node>(name);
        if (game.Tree.SpotOf(control) is { } spot)
        {
            game.PointerPressed(spot);
            game.PointerReleased(spot);
            return true;
        }
        // It may only have been scrolled out of view; then the next click finds it.
        for (var around = control.Parent; around is not null; around = around.Parent)
            (around as Scroll)?.ShowInMiddle(control);
        return false;
    }

    private void Listen()
    {
        while (Console.ReadLine() is { } line)
        {
            // One order a frame: the next one finds what this one has led to.
            while (_lastFrame >= 0 && _lastFrame == game.Tree.World.Frame)
                Thread.Sleep(1);
            _loop.Post(() =>
            {
                _lastFrame = game.Tree.World.Frame;
                Console.WriteLine(Answer + Obey(line));
            });
        }
        // Whoever steered is gone; a game that nobody sees would run for ever, or wait for an answer about its last save.
        for (; ; Thread.Sleep(1000))
            _loop.Post(() => game.Tree.Device?.Quit());
    }

    private string Obey(string line)
    {
        var words = line.Split(' ', 2);
        var (order, subject) = (words[0], words.Length > 1 ? words[1] : "");
        return order switch
        {
            "click" => Click(subject).ToString(),
            "shows" => game.Tree.Shows(subject).ToString(),
            "read" => game.Tree.Shows(subject) ? Read(game.Tree.Find<Node>(subject)) : "",
            "controls" => game.Tree.ListButtons(),
            "spot" => game.Tree.Shows(subject) ? FindOnDisplay(game.Tree.Find<Node>(subject)) : "",
            "picture" => Keep(subject),
            "frames" => game.Tree.World.Frame.ToString(CultureInfo.InvariantCulture),
            "hurry" => (game.StepsPerFrame = int.Parse(subject, CultureInfo.InvariantCulture)).ToString(CultureInfo.InvariantCulture),
            _ => "There is no order " + order,
        };
    }

    /// <summary>What a control says: a label's text, or that of all labels on it.</summary>
    private static string Read(Node control) =>
        string.Join(' ', control.All().OfType<Label>().Where(static label => label.IsShown).Select(static label => new RichText(label.Text).Plain)).ReplaceLineEndings(" ");

    /// <summary>Where a mouse has to click; nothing while something lies over the control.</summary>
    private string FindOnDisplay(Node control) =>
        game.Tree.SpotOf(control) is { } spot && ((Device)game.Tree.Device!).OnDisplay(spot) is var place ? $"{place.X:0} {place.Y:0}" : "";

    private string Keep(string file)
    {
        game.Tree.WritePicture(file);
        return file;
    }
}
