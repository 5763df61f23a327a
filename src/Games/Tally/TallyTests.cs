namespace Zidaz.Tests;

using DEZidaz;

public class TallyTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Tally", Grade.First);
}
