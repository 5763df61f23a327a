namespace Zidaz;

/// <summary>A key press or auto-repeat, or a piece of typed text.</summary>
/// <param name="WithControl">True if Ctrl was held at that moment, even if it was released within the same tick.</param>
internal readonly record struct KeyStroke(
    KeyCode Key,
    string Text = "",
    bool WithControl = false,
    bool WithShift = false
);
