namespace Zidaz.Tests;

using ZVQMiniGames;
using ZVQMiniGames.Sequence.ChompelSpelling;

public class SpellTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Spell", isRight => Stage.FindAll<TileContent>()
        .FirstOrDefault(letter => letter.Owner.IsActive && letter.pAnswer != null && Stage.FindFirst<GameManager>()!.IsNext(letter.pAnswer) == isRight)?.Owner, DEZidaz.Grade.Kindergarten);

    [TestCase("2 3", "0 0", "", "2 3, 1 3, 0 3, 0 2, 0 1, 0 0")]
    [TestCase("0 0", "0 0", "", "0 0")]
    [TestCase("0 0", "0 2", "0 1", "0 0, 1 0, 1 1, 1 2, 0 2")]
    public void TheShortestWayIsFound(string from, string to, string wall, string expected)
    {
        Stage.Reset();
        var grid = new Grid { m_Info = { m_MaxRow = 5, m_MaxCol = 7 } };
        grid.Create(null);
        if (grid.GetTile(grid.NameToIndex(wall)) is { } blocked) blocked.pIsWalkable = false;
        var path = new PathFinder().FindShortestPath(grid, grid.GetTile(grid.NameToIndex(from))!, grid.GetTile(grid.NameToIndex(to))!);
        Assert.That(string.Join(", ", path.Select(tile => tile.pIndex)), Is.EqualTo(expected));
    }

    [TestCase(2, 0, 4, 1, 0)]
    [TestCase(0, 0, 4, 0, 0)]
    [TestCase(2, 3, 9, 2, 0)]
    [TestCase(2, 1, 3, 2, 3)]
    [TestCase(7, 0, 0, 2, 0)]
    public void ManyLostLivesMakeItEasier(int level, int boards, int lives, int newLevel, int livesLeft)
    {
        var levels = Enumerable.Range(0, 3).Select(_ => new LevelData { _NoOfBoardsToClear = 3, _NoLostLives = 3 }).ToArray();
        var progression = new CharacterLevelProgression(level, levels, boards, lives);
        Assert.That((progression.GetUpdatedPlayerLevel(), progression.pLivesLost), Is.EqualTo((newLevel, livesLeft)));
    }
}
