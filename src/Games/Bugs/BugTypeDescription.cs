namespace ZVQMiniGames.Finder.Bug;

/// <summary>One line of the notebook: a kind of bug, and how many of it are wanted. A negative color or shape stands for any.</summary>
public sealed class BugTypeDescription(int color, int shape, int numDesired)
{
    public const int Any = -1;

    public int GetColor() => color;

    public int GetShape() => shape;

    public int GetNumDesired() => numDesired;

    public bool Fits(int bugColor, int bugShape) =>
        (color == Any || color == bugColor) && (shape == Any || shape == bugShape);
}
