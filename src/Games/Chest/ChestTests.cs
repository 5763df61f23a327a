namespace Zidaz.Tests;

using ZVQMiniGames.Sequence;

public class ChestTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Chest", FindMove);

    internal static (SceneObject What, SceneObject? Where)? FindMove(bool isRight) => Stage.FindFirst<RowGame>()?.FindMove(isRight);
}
