namespace Zidaz;

/// <summary>One thing of the developers' view, at a place counted from the top left.</summary>
/// <param name="Caret">-1 where nobody writes.</param>
internal readonly record struct DeveloperItem(
    DeveloperItemKind Kind,
    string Text,
    Rect Place,
    int Size,
    int Caret = -1
);
