namespace Zidaz;

/// <summary>A key that went down or repeats itself, or a text that was typed.</summary>
/// <param name="WithControl">Held at that moment, though it may be up again by the end of the tick.</param>
internal readonly record struct KeyStroke(
    KeyCode Key,
    string Text = "",
    bool WithControl = false,
    bool WithShift = false
);
