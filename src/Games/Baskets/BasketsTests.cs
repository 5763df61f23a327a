namespace Zidaz.Tests;

using ZVQMiniGames.Crates.Balloons;

public class BasketsTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Baskets", isRight => Stage.FindFirst<GameManager>()?.FindMove(isRight));
}
