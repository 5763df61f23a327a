namespace Zidaz.Tests;

using DEZidaz;

public class SliceTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Slice", Grade.First);
}
