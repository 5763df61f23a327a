namespace Zidaz.Tests;

using ZVQMiniGames.Sequence;

public class BooksTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Books", isRight => Stage.FindFirst<RowManager>()?.FindMove(isRight));
}
