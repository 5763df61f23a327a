namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sequence.BoardGame;

public class DiceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Dice", isRight => Stage.FindFirst<GameManager>()?.FindMove(isRight), Grade.First);
}
