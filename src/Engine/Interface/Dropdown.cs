using Engine.Graphics;

namespace Engine.Interface;

/// <summary>A button that opens a list to choose from, on top of everything else. A touch outside the list closes it.</summary>
/// <param name="makeRow">Creates the row of an entry; called again on each opening.</param>
public class Dropdown(Func<int> getCount, Func<int, Button> makeRow, Func<Node, Node> makeMenu) : Button
{
    private const int OverlayOrder = 100_000;

    /// <summary>Longer lists scroll.</summary>
    private const float MaxMenuHeight = 640;

    private Node? _overlay;
    private int _selectedIndex;

    public event Action<int>? Changed;

    public int SelectedIndex
    {
        get
        {
            UpdateBindings();
            return _selectedIndex;
        }
        set
        {
            if (_selectedIndex == value)
                return;
            _selectedIndex = value;
            Changed?.Invoke(value);
        }
    }

    public bool IsOpen => _overlay is not null;

    public void SetQuietly(int index) => _selectedIndex = index;

    public void Open()
    {
        Close();
        var rows = new Flow(isRow: false) { Gap = 4, Across = Align.Stretch };
        for (var i = 0; i < getCount(); i++)
            rows.Add(MakeRow(i));
        _overlay = new Node().Filling().Ordered(OverlayOrder);
        Tree!.Root.Add(_overlay);
        var list = new Scroll(rows);
        var menu = makeMenu(list);
        // A button, so that the second half of a double click neither closes the list nor gets through to what lies below.
        // Named like the background of a popup, so that the next click outside closes the popup, too.
        _overlay.Add(new Button(Close).Named("btnBackground").Filling());
        _overlay.Add(menu);
        var height = Math.Min(MaxMenuHeight, menu.Measure(Width).Y);
        PlaceMenu(menu, height);
        // The dropdown may still be moving into place.
        _overlay.FrameStep += _ => PlaceMenu(menu, height);
        if (rows.Children.ElementAtOrDefault(SelectedIndex) is { } selectedRow)
            list.ShowInMiddle(selectedRow);
    }

    public void Close()
    {
        var overlay = _overlay;
        _overlay = null;
        overlay?.Parent?.Remove(overlay);
    }

    protected override void OnHidden()
    {
        Close();
        base.OnHidden();
    }

    private protected override void OnClicked()
    {
        base.OnClicked();
        Open();
    }

    private void PlaceMenu(Node menu, float height)
    {
        var bounds = RectOnCanvas();
        menu.At(bounds.Left, bounds.Bottom + height <= Camera.Canvas.Y ? bounds.Bottom : bounds.Top - height, bounds.Width, height);
    }

    private Button MakeRow(int index)
    {
        var row = makeRow(index);
        row.Clicked += () =>
        {
            Close();
            SelectedIndex = index;
        };
        return row;
    }
}
