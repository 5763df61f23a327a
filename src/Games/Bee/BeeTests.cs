namespace Zidaz.Tests;

using DEZidaz;

public class BeeTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Bee");

    [TestCase(Play.Right)]
    [TestCase(Play.Wrong)]
    [TestCase(Play.Impatiently)]
    public void WhoHopsArrives(Play way) => GamePlayer.Play(way, "Bee", Grade.First);
}
