namespace Zidaz.Tests;

using ZVQMiniGames.PresentFinder.Pet;

public class PresentTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Present");

    [TestCase(5, 0, Direction.Left)]
    [TestCase(0, 11, Direction.Right)]
    [TestCase(6, 2, Direction.Up)]
    [TestCase(1, 9, Direction.Down)]
    public void TheMouseNamesTheSideFirst(int from, int to, Direction way)
    {
        Assert.That(PetGrid.Find(from, to), Is.EqualTo(way));
        Assert.That(PetGrid.Follows(way, from, to));
        Assert.That(PetGrid.Follows(way, from, from), Is.False);
    }
}
