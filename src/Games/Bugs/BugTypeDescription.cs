namespace ZVQMiniGames.Finder.Bug;

/// <summary>A line of the notebook: which bugs, and how many. Below 0, any colour or any shape will do.</summary>
public sealed class BugTypeDescription(int color, int shape, int numDesired)
{
    public const int Any = -1;

    public int GetColor() => color;

    public int GetShape() => shape;

    public int GetNumDesired() => numDesired;

    public bool Fits(int bugColor, int bugShape) =>
        (color == Any || color == bugColor) && (shape == Any || shape == bugShape);
}
