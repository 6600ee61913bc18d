namespace Engine.Interface;

/// <summary>
/// Passes on what the system's input method makes of the player's keys. In Korean, Japanese and Chinese, it may still
/// change the last letters. Until it has finished them, they are the field's composition.
/// </summary>
public sealed class InputMethod
{
    private readonly NodeTree _tree;

    /// <summary>The field for which the input method is on.</summary>
    private TextField? _field;

    /// <summary>The last accepted composition. Some input methods then type it as well.</summary>
    private string _accepted = "";

    internal InputMethod(NodeTree tree) => _tree = tree;

    public void Type(string text)
    {
        if (text != _accepted)
            _tree.FocusedField?.Type(text);
        _accepted = "";
    }

    public void Compose(string text)
    {
        if (text.Length > 0)
            _accepted = "";
        _tree.FocusedField?.Compose(text);
    }

    /// <summary>Types the composition as it is; false if there is none. In Korean, there is one after every word.</summary>
    public bool Accept()
    {
        if (_tree.FocusedField?.AcceptComposition() is not { Length: > 0 } text)
            return false;
        _accepted = text;
        return true;
    }

    /// <summary>Accepts the composition, which the next key could otherwise still change.</summary>
    internal void Finish()
    {
        if (!Accept())
            return;
        // Restarted, the input method forgets it.
        _tree.Device?.StopTyping();
        _tree.FocusedField?.StartTyping();
    }

    /// <summary>Turns the input method off once the field is gone or covered. It would take the keys of a battle.</summary>
    internal void FollowFocus()
    {
        var field = _tree.FocusedField;
        if (_field == field)
            return;
        // Some input methods answer a restart in the next frame. If they are off by then, they miss the first letter typed later.
        if (field is null && _accepted.Length > 0)
        {
            _accepted = "";
            return;
        }
        _field?.AcceptComposition();
        _field = field;
        if (field is null)
            _tree.Device?.StopTyping();
        else
            field.StartTyping();
    }
}
