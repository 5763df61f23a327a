namespace Zidaz.Tests;

public class MemoryTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Memory");
}
