namespace Zidaz;

/// <summary>Item of the developer view, positioned from the upper left corner.</summary>
/// <param name="Caret">Position of the caret in the text, or -1 if the field isn't being edited.</param>
internal readonly record struct DeveloperItem(
    DeveloperItemKind Kind,
    string Text,
    Rect Place,
    int Size,
    int Caret = -1
);
