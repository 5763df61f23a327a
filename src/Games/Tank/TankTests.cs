namespace Zidaz.Tests;

public class TankTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Tank", ChestTests.FindMove);
}
