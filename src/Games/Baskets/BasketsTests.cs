namespace Zidaz.Tests;

public class BasketsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Baskets");
}
