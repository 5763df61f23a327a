namespace ZVQMiniGames.Puzzle.TangramGame;

public enum ShapeType
{
    None,
    TriangleLarge,
    TriangleSmall,
    TriangleMedium,
    Square,
    Parallelogram,
}
