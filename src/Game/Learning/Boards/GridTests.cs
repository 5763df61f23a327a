/*
 * Checks the board's layout, neighbor search, name parsing and flood fill. Only the layout test
 * calls Create; the others need no tiles, since parsing uses just the name and the flood fill just
 * m_Info and the blocked array.
 */
namespace Zidaz.Tests;

using ZVQMiniGames;

public class GridTests
{
    [SetUp]
    public void Begin() => Stage.Reset();

    [Test]
    public void TilesLieRoundTheMiddle()
    {
        var board = new Grid
        {
            m_Info =
            {
                m_MaxRow = 2,
                m_MaxCol = 3,
                m_TileSpacing = new Vector2(.2f, .1f),
                m_Orientation = Orientation.XZ,
                m_GridPosition = new Vector3(0, 5, 0),
            },
        };
        var changes = new List<string?>();
        board.Create(tile => changes.Add(tile.pType));
        var corner = board.GetTile(new TileIndex(0, 0))!;
        using (Assert.EnterMultipleScope())
        {
            // A step is 1 + 0.2 by 1 + 0.1, and the middle lies at column 1, row 0.5, so the
            // corner is at -1 * 1.2 and -0.5 * 1.1.
            Assert.That(corner.pLocalPosition, Is.EqualTo(new Vector3(-1.2f, 0, -.55f)));
            Assert.That(corner.pPosition.Y, Is.EqualTo(5));
            Assert.That(board.GetTile(new TileIndex(-1, 0)), Is.Null);
            Assert.That(board.GetTile(new TileIndex(2, 0)), Is.Null);
            Assert.That(
                board.GetAllNearestNeighbourIndices(corner, false),
                Is.EqualTo(new TileIndex[] { new(0, 1), new(1, 0) })
            );
            Assert.That(board.GetAllNearestNeighbourIndices(corner, true), Has.Length.EqualTo(3));
        }
        corner.pType = "Rock";
        corner.pType = "Rock";
        // Create sets the initial type without a callback, and assigning an equal type returns
        // early, so one entry remains.
        Assert.That(changes, Is.EqualTo(new[] { "Rock" }));
    }

    [TestCase("3 14", 3, 14)]
    [TestCase("3", -1, -1)]
    [TestCase("3  4", -1, -1)]
    [TestCase("3 x", -1, -1)]
    public void TilesAreNamedByTheirPlace(string name, int row, int col) =>
        Assert.That(new Grid().NameToIndex(name), Is.EqualTo(new TileIndex(row, col)));

    /// <summary>
    /// Blocking column 1 leaves 3 tiles reachable from the start, but 9 - 3 = 6 are free.
    /// </summary>
    [TestCase("0 1,1 1,2 1", false)]
    [TestCase("1 1", true)]
    public void ObstaclesMayCutTheBoardApart(string obstacles, bool isAccessible)
    {
        var board = new Grid { m_Info = { m_MaxRow = 3, m_MaxCol = 3 } };
        var blocked = new bool[3, 3];
        var places = obstacles.Split(',').Select(board.NameToIndex).ToArray();
        foreach (var place in places)
            blocked[place._Row, place._Col] = true;
        Assert.That(board.IsFullyAccessible(blocked, new TileIndex(0, 0), places.Length), Is.EqualTo(isAccessible));
    }
}
