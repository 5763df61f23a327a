namespace Zidaz.Tests;

public class SearchTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Search");
}
