namespace Zidaz;

/// <summary>A key that went down or repeats itself, or a text that was typed.</summary>
internal readonly record struct KeyStroke(KeyCode Key, string Text = "");
