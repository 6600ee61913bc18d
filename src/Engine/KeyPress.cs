namespace Engine;

/// <summary>The keys that games use; letters and digits are positions on a US keyboard.</summary>
public enum Key
{
    None, Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, Escape, Tab, Space,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

/// <param name="WithCommand">With the command key: Control, or Command on a Mac.</param>
public readonly record struct KeyPress(Key Key, bool IsDown, bool IsRepeat = false, bool WithCommand = false, bool WithAlt = false);
