namespace Engine.Interface;

/// <summary>
/// Passes on what the system's input method makes of the player's keys. In Korean, Japanese and Chinese, it may still
/// change the last letters. Until it has finished them, they are the field's composition.
/// </summary>
public sealed class InputMethod
{
    private readonly NodeTree _tree;

    /// <summary>What <see cref="Finish"/> has typed. Some input methods then type it as well.</summary>
    private string _finished = "";

    internal InputMethod(NodeTree tree) => _tree = tree;

    public void Type(string text)
    {
        if (text != _finished)
            _tree.FocusedField?.Type(text);
        _finished = "";
    }

    public void Compose(string text)
    {
        if (text.Length > 0)
            _finished = "";
        _tree.FocusedField?.Compose(text);
    }

    /// <summary>Types the composition as it is. In Korean, there is one after every word.</summary>
    internal void Finish()
    {
        if (_tree.FocusedField is not { } field || field.AcceptComposition() is not { Length: > 0 } text)
            return;
        _finished = text;
        // Restarted, it forgets the composition. Otherwise, the next key could still change it.
        _tree.Device?.StopTyping();
        field.StartTyping();
    }
}
