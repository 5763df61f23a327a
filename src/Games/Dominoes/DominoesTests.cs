namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.Dominoes;

public class DominoesTests
{
    private static readonly DominoTile[] Slots = Board.Read(File.ReadAllText(Path.Combine(ContentFolder.FindProject()!, "src/Games/Dominoes/domino-places.json")));

    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Dominoes", Grade.First);

    /// <summary>Rows along the table and round its corners.</summary>
    [Test]
    public void EveryMatchComesToAnEnd([Values(1, 2, 3, 4, 5, 6, 7, 8)] int seed, [Values(3, 8)] int groups)
    {
        Chance.Seed(seed);
        RhymData[] words = [.. Enumerable.Range(0, groups * 4).Select(word => new RhymData($"{word}", $"{word / 4}"))];
        var match = new DominoesController(words, Slots, 4);
        Assert.That(match.pPlayer.DominoToPlay(match.pBoard), Is.Not.Null, "the child can begin");
        for (var move = 0; match.pResult == null; move++)
        {
            Assert.That(move, Is.LessThan(40));
            if (match.pPlayer.DominoToPlay(match.pBoard) is { } placement) match.Place(placement);
            else Assert.That(match.DrawDomino(), Is.Not.Null, "whoever has the turn can do something");
        }
    }

    [TestCase(1, 2, GameResult.Win)]
    [TestCase(2, 2, GameResult.Tie)]
    [TestCase(2, 1, GameResult.Loss)]
    public void WhoHasFewerWins(int child, int other, GameResult result) => Assert.That(DominoesController.FindResult(child, other), Is.EqualTo(result));

    [Test]
    public void ADominoIsTurnedToWhatItFits()
    {
        var board = new Board(Slots);
        board.DrawFirstDomino(new Bone(new("cat", "at"), new("pig", "ig")));
        var wig = new Bone(new("car", "ar"), new("wig", "ig"));
        var placement = board.Fit(wig)!.Value;
        Assert.That((placement.pSlot.index, placement.pFirst.pText), Is.EqualTo((new ZVQMiniGames.TileIndex(0, 6), "wig")));
        board.Place(placement);
        Assert.That(board.pOpenEnds[1].pWord.pText, Is.EqualTo("car"));
        Assert.That(board.Fit(new Bone(new("bell", "ell"), new("boat", "oat"))), Is.Null);
    }
}
