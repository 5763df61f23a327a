namespace Zidaz.Tests;

using ZVQMiniGames.Sequence;

public class ChestTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Chest", isRight => Stage.FindFirst<RowManager>()?.FindMove(isRight));
}
