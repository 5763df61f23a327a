namespace Zidaz.Tests;

using DEZidaz;

public class BasketsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Baskets");

    [Test]
    public void EndsInEveryYear([Values(Grade.Kindergarten, Grade.First, Grade.Second)] Grade grade) => GamePlayer.Play(Play.Right, "Baskets", grade);
}
