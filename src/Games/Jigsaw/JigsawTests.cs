namespace Zidaz.Tests;

using DEZidaz;

public class JigsawTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Jigsaw");

    [Test]
    public void SixPiecesAlsoEnd() => GamePlayer.Play(Play.Right, "Jigsaw", Grade.First);
}
