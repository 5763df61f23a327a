namespace Zidaz.Tests;

public class ShipsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Ships");
}
