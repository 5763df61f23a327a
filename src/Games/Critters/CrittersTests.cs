namespace Zidaz.Tests;

using DEZidaz;

public class CrittersTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Critters", Grade.Kindergarten);
}
