namespace Zidaz.Tests;

using DEZidaz;

public class GraphTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Graph", Grade.Second);
}
