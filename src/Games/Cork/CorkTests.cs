namespace Zidaz.Tests;

using ZVQMiniGames.MultipleChoice.CorkBoard;

public class CorkTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Cork", isRight => Stage.FindFirst<GameManager>()?.FindCard(isRight)?.Owner);
}
