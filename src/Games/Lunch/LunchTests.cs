namespace Zidaz.Tests;

public class LunchTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Lunch");
}
