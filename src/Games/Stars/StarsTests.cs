namespace Zidaz.Tests;

public class StarsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Stars");
}
