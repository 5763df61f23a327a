namespace Zidaz.Tests;

using ZVQMiniGames.Concentration;

public class MemoryTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Memory", isRight => Stage.FindFirst<GameManager>()?.FindCard(isRight)?.Owner);
}
