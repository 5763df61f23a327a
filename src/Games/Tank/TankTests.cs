namespace Zidaz.Tests;

using ZVQMiniGames.Sequence;

public class TankTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Tank", isRight => Stage.FindFirst<RowManager>()?.FindMove(isRight));
}
