namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>A way through the flume, from one of the dial's gates to the edge of the board and a little beyond.</summary>
/// <param name="Gate">As the dial's model names it, such as "Top2".</param>
/// <param name="Chute">What lies at its end.</param>
/// <param name="Scanner">The first sign on the way.</param>
/// <param name="Points">On the water.</param>
public sealed record FlumeRoute(string Gate, string Chute, TileData? Scanner, List<Vector3> Points);
