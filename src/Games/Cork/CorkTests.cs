namespace Zidaz.Tests;

public class CorkTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Cork");
}
