namespace Zidaz.Tests;

using DEZidaz;

public class DaysTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Days", Grade.Kindergarten);
}
