namespace Zidaz.Tests;

using DEZidaz;

public class BugsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Bugs", Grade.Kindergarten);
}
