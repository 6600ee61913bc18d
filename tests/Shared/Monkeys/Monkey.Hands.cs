namespace Quorvane.Tests;

/// <summary>What he does with a screen.</summary>
internal sealed partial class Monkey
{
    private void Act()
    {
        var roll = _random.Range(0, 100);
        if (roll < 4 && Tree.FocusedField is { } field)
            field.Type(_random.Chance(0.5f) ? "Bramble 7" : "ann@kingdom.example");
        else if (roll < 7)
            Perform("back", static () => UIManager.Instance.GoBack());
        else if (roll < 14)
            Drag();
        else if (roll < 17 && _place is MonkeyPlace.Lobby or MonkeyPlace.Battle)
            Sleep();
        else if (FindButton(Tree.Root) is var (button, position))
            Click(button, position, times: _random.Chance(0.25f) ? 2 : 1);
    }

    /// <summary>The computer sleeps for some hours or days, with whatever is open.</summary>
    private void Sleep()
    {
        var hours = MathF.Pow(10, _random.Range(-1f, 2.5f));
        Perform($"{hours:0.0} h of sleep", () =>
        {
            var clock = Session.Current.World.Clock;
            clock.SetUtcNow(clock.GetUtcNow().AddHours(hours));
            _game.Backend.CatchUp();
        });
    }

    private void Click(Button button, Vector2 position, int times)
    {
        Pressed.Add(PathOf(button));
        Perform(PathOf(button) + (times > 1 ? " twice" : ""), () =>
        {
            var knownButtons = Tree.Root.All().OfType<Button>().Where(static other => other.IsShown).ToHashSet();
            Tree.Pointer.Press(position);
            Wait(_random.Range(0, 0.1f));
            if (times > 1)
            {
                Tree.Pointer.Release(position);
                ClickAgain(button, position, knownButtons);
                return;
            }
            // Something may cover it by now.
            var (path, mustAnswer) = (PathOf(button), ReportsDeadButtons && Tree.IsReachable(button, position));
            foreach (var breach in Presses.Judge(button, () => Tree.Pointer.Release(position), Wait, mustAnswer))
                Report($"{path} {breach}");
        });
    }

    /// <summary>A double click's second half must not hit what has just opened.</summary>
    private void ClickAgain(Button button, Vector2 position, HashSet<Button> knownButtons)
    {
        var path = PathOf(button);
        void OnReleased(Button hit)
        {
            // A tap beside a window is meant to close it.
            if (hit.Name != button.Name && !knownButtons.Contains(hit) && (button.Name, hit.Name) != ("btnBackground", "btnClose"))
                Report($"{PathOf(hit)} takes a click meant for {path}");
        }
        Wait(_random.Range(0.05f, 0.4f));
        Tree.ButtonReleased += OnReleased;
        Tree.Pointer.Press(position);
        Wait(_random.Range(0, 0.1f));
        Tree.Pointer.Release(position);
        Tree.ButtonReleased -= OnReleased;
    }

    private void Drag() => Perform("drag", () =>
    {
        var (from, to) = (RandomPosition(), RandomPosition());
        Tree.Pointer.Press(from);
        for (var step = 1; step <= 5; step++)
        {
            Tree.Pointer.Move(Vector2.Lerp(from, to, step / 5f));
            Wait(0.03f);
        }
        Tree.Pointer.Release(to);
    });

    private Vector2 RandomPosition() => new(_random.Range(0, Camera.Canvas.X), _random.Range(0, Camera.Canvas.Y));

    /// <summary>Any button a finger can reach.</summary>
    private (Button Button, Vector2 Position)? FindButton(Node screen, bool onlyPrimary = false)
    {
        // The cover over a window that has just opened is a button, too.
        var buttons = screen.All().OfType<Button>().Where(button => button is { IsShown: true, Name: not "cover" }
            && (!onlyPrimary || button is UIButton { Kind: ButtonKind.Primary })).ToList();
        _random.Shuffle(buttons);
        var isCurious = _random.Chance(0.5f);
        foreach (var button in buttons.OrderBy(button => isCurious && Pressed.Contains(PathOf(button))))
        {
            var rect = button.RectOnCanvas();
            // The background's middle is covered by its popup.
            foreach (var position in new[] { new Vector2(rect.MidX, rect.MidY),
                new Vector2(_random.Range(rect.Left, rect.Right), _random.Range(rect.Top, rect.Bottom)) })
            {
                if (Tree.IsReachable(button, position))
                    return (button, position);
            }
        }
        return null;
    }

    private static string PathOf(Node node)
    {
        for (var ancestor = node.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor is GameScreen or MainUI)
                return $"{ancestor.Name}/{node.Name}";
        }
        return node.Name;
    }
}
