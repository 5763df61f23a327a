namespace ZVQMiniGames.Puzzle.TangramGame;

/// <summary>Shape of a tangram piece.</summary>
public enum ShapeType
{
    None,
    TriangleLarge,
    TriangleSmall,
    TriangleMedium,
    Square,
    Parallelogram,
}
