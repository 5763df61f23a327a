namespace Zidaz.Tests;

using ZVQMiniGames;
using ZVQMiniGames.Sequence.ChompelSpelling;

public class SpellTests
{
    [Test]
    public void AlwaysEnds([Values] Play way) => GamePlayer.Play(way, "Spell", isRight => Stage.FindAll<TileContent>()
        .FirstOrDefault(letter => letter.Owner.IsActive && letter.pAnswer != null && Stage.FindFirst<GameManager>()!.IsNext(letter.pAnswer) == isRight)?.Owner, DEZidaz.Grade.Kindergarten);

    [TestCase(DEZidaz.Grade.Kindergarten)]
    [TestCase(DEZidaz.Grade.Second)]
    public void WhoMeetsSomebodyGoesOn(DEZidaz.Grade grade)
    {
        using var game = HeadlessGame.Start("Spell", grade: grade);
        game.Run(5);
        var (play, hopper) = (Stage.FindFirst<GameManager>()!, Stage.FindFirst<Character>()!);
        foreach (var tile in play.m_BoardManager.pBoard.pTiles.Cast<Tile>().Where(tile => tile.pObjectOnTile != null && tile.pObjectOnTile.Get<Enemy>() != null).ToArray())
        {
            var step = new TileIndex(0, tile.pIndex._Col == 0 ? -1 : 1);
            hopper.SetPosition(tile.pIndex - step);
            play.OnPathDirectionInput(step);
            game.Run(5);
            Assert.That((hopper.pIsIdle, play.mCharacterPath.pIsInputEnabled), Is.EqualTo((true, true)), tile.pObjectOnTile!.Name);
        }
    }

    [Test]
    public void WhoComesByKeysMunchesWithTheApple()
    {
        using var game = HeadlessGame.Start("Spell", grade: DEZidaz.Grade.Kindergarten);
        game.Run(5);
        var (play, hopper) = (Stage.FindFirst<GameManager>()!, Stage.FindFirst<Character>()!);
        Tile NextLetter() => play.m_BoardManager.pBoard.pTiles.Cast<Tile>().First(tile => tile.pObjectOnTile is { IsActive: true } on && on.Get<TileContent>()?.pAnswer is { } answer && play.IsNext(answer));
        // The first letter ends the tutorial.
        play.GoTo(NextLetter());
        game.Run(8);
        var letter = NextLetter();
        var step = new TileIndex(0, letter.pIndex._Col == 0 ? -1 : 1);
        hopper.SetPosition(letter.pIndex - step);
        play.OnPathDirectionInput(step);
        game.Run(2);
        Assert.That(letter.pObjectOnTile!.IsActive, "The letter waits.");
        game.Tap("Hud/BtnMunch");
        game.Run(1);
        Assert.That((letter.pObjectOnTile!.IsActive, play._UiHUD._MunchBtn!.pVisible), Is.EqualTo((false, false)));
    }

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
