namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Sorting.ConveyorBelt;

public class FlumeTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Flume");

    [Test]
    public void ThreeSignsEndToo() => GamePlayer.Play(Play.Right, "Flume", Grade.First);

    [TestCase(2, "Top2 Bottom2")]
    [TestCase(3, "Top2 Right2 Bottom2")]
    public void EachSignHasItsGate(int signs, string gates)
    {
        Stage.Reset();
        var routes = GridSave.Load(signs).pRoutes;
        Assert.That(string.Join(' ', routes.Where(route => route.Chute == TileData.Exit && route.Scanner != null).Select(route => route.Gate).Order()), Is.EqualTo(string.Join(' ', gates.Split(' ').Order())));
        Assert.That(routes.Single(route => route.Chute == TileData.Entry), Is.Not.Null);
    }
}
