namespace Zidaz.Tests;

public class BooksTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Books", ChestTests.FindMove);
}
