namespace Zidaz.Tests;

public class ShapesTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Shapes");
}
