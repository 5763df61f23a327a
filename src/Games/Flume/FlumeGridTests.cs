/*
 * Tests the grid behind the flume's board: saved boards, a drawn one and small ones laid tile by
 * tile. The tests set pieces with ReplaceTile and ReplaceChute, then ask the grid for ways,
 * neighbours and save data, and compare these with tiles known by row and column. Begin gives each
 * test a fresh copy of the board, so changes in one don't reach the next.
 */
namespace Zidaz.Tests;

using ZVQMiniGames.Sorting.ConveyorBelt;

public class FlumeGridTests
{
    private const string Level = "TILE_STRAIGHT_LEFTRIGHT";
    private const string Upright = "TILE_STRAIGHT_TOPDOWN";

    private GridManager mGrid;

    [SetUp]
    public void Begin()
    {
        Stage.Reset();
        mGrid = Library.Load<Template>("PfFlumeBoard")!.Copy().Get<GridManager>()!;
    }

    [Test]
    public void OnEachBoardTheDialLeadsToAllSignsAndTheyLeadOut()
    {
        foreach (var save in mGrid.Get<GridSaveData>()!._GridSaves)
        {
            var tiles = mGrid.GenerateGrid(save, false).Cast<TileData>().ToArray();
            List<TileData> exits = [];
            List<TileData> entries = [];
            // Going row by row, this meets the dial's upper left cell first, the one that the
            // box's other cells are linked to.
            var dial = tiles.First(tile => tile._TileType == TileData.SwitcherDial);
            mGrid.SwitcherDialValidExitTiles(dial, exits, entries);
            // From each exit beside the dial, the end of its path away from the dial shows where
            // to go on to the sign. A way without a sign would put null into the list and fail the
            // comparison.
            var signs = exits.ConvertAll(exit =>
                mGrid.GetAnswerScanner(mGrid.GetFarEnd(dial.Transform.Position, exit._Path!), exit)!
            );
            using (Assert.EnterMultipleScope())
            {
                Assert.That(
                    signs,
                    Is.EquivalentTo(tiles.Where(tile => tile._TileType == TileData.AnswerScanner)),
                    save._Name
                );
                // GameManager picks a board by this saved number, so it has to match the signs
                // that really stand there.
                Assert.That(signs.Count, Is.EqualTo(save._AnswerScannerCount), save._Name);
                // Boats set out from a random entry chute, so there must be as many ways into the
                // dial as entries.
                Assert.That(
                    entries.Count,
                    Is.EqualTo(tiles.Count(tile => tile._ChuteType == TileData.Entry)),
                    save._Name
                );
            }
            foreach (var sign in signs)
            {
                var way = new List<TileData> { mGrid.AnswerScannerValidExitTile(sign)! };
                Assert.That(mGrid.FindValidExitPath(sign), Has.Count.EqualTo(2), save._Name);
                // If the first tile after the sign already has the exit chute, the way ends there.
                // Otherwise GetPath adds the tiles up to the exit.
                if (way[0]._ChuteType != TileData.Exit)
                    mGrid.GetPath(mGrid.GetFarEnd(sign.Transform.Position, way[0]._Path!), way[0], way, TileData.Exit);
                Assert.That(way[^1]._ChuteType, Is.EqualTo(TileData.Exit), save._Name);
            }
            var written = mGrid.GetGridSaveData();
            using (Assert.EnterMultipleScope())
            {
                Assert.That(written._Rows, Is.EqualTo(save._Rows), save._Name);
                Assert.That(written._Columns, Is.EqualTo(save._Columns), save._Name);
                Assert.That(written._AnswerScannerCount, Is.EqualTo(save._AnswerScannerCount), save._Name);
                Assert.That(
                    written._GridData.Select(Describe),
                    Is.EquivalentTo(save._GridData.Select(Describe)),
                    save._Name
                );
            }
        }
        mGrid.ClearGridData();
        Assert.That(mGrid.GetGridSaveData()._GridData, Is.Empty);
    }

    /// <summary>D is the dial, S a sign; boats come from the top right.</summary>
    [Test]
    public void FlumesMayBendRightBesideTheDial()
    {
        // Rows count downwards and columns to the right, from 0. A boat enters at (0, 6), turns
        // left at (1, 6) and reaches the dial, which covers (1, 4) to (2, 5). One way leaves
        // upwards by (0, 5) to the sign at (0, 4), the other leftwards by (1, 3) to the sign at
        // (2, 2).
        string[] board = ["...└S┐│.", "...┌DD┘.", "..S┘DD..", "──┘....."];
        var tiles = mGrid.GenerateGrid(board.Length, board[0].Length, true);
        // Of the four D's, just (1, 4) has no D to its left or above, so the dial is set once and
        // the others ask for empty tiles. The check looks one cell back, so a D may not stand in
        // the first row or column.
        foreach (var (row, line) in board.Index())
        foreach (var (column, piece) in line.Index())
            mGrid.ReplaceTile(
                row,
                column,
                piece switch
                {
                    '─' => Level,
                    '│' => Upright,
                    '└' => "TILE_CURVED_TOPRIGHT",
                    '┐' => "TILE_CURVED_BOTTOMLEFT",
                    '┌' => "TILE_CURVED_BOTTOMRIGHT",
                    '┘' => "TILE_CURVED_TOPLEFT",
                    'S' => TileData.AnswerScanner,
                    'D' when line[column - 1] != piece && board[row - 1][column] != piece => TileData.SwitcherDial,
                    _ => TileData.EmptyTile,
                }
            );
        mGrid.ReplaceChute(0, 6, TileData.Entry);
        mGrid.ReplaceChute(0, 3, TileData.Exit);
        mGrid.ReplaceChute(3, 0, TileData.Exit);
        List<TileData> exits = [];
        List<TileData> entries = [];
        mGrid.SwitcherDialValidExitTiles(tiles[1, 4], exits, entries);
        // (2, 3) touches the dial too, but its curve opens upwards and to the left, so it is no
        // exit.
        Assert.That(exits, Is.EquivalentTo(new[] { tiles[0, 5], tiles[1, 3] }));
        Assert.That(entries, Is.EqualTo(new[] { tiles[1, 6] }));
    }

    [Test]
    public void WhatTakesFourCellsLeavesThemFreeAgain()
    {
        var tiles = mGrid.GenerateGrid(4, 5, true);
        // Cells are one unit wide and the board is centred on zero: with 4 rows and 5 columns, x
        // is column - 2 and z is 1.5 - row.
        Assert.That(tiles[0, 0].Transform.Position, Is.EqualTo(new Vector3(-2, 0, 1.5f)));
        Assert.That(tiles[3, 4].Transform.Position, Is.EqualTo(new Vector3(2, 0, -1.5f)));
        mGrid.ReplaceTile(1, 1, "DECOR_LIGHTHOUSE");
        // This cell belongs to the lighthouse, which covers (1, 1) to (2, 2). The windmill must
        // then take it back from the flume.
        mGrid.ReplaceTile(2, 2, Level);
        mGrid.ReplaceTile(1, 1, "DECOR_WINDMILL");
        Assert.That(tiles[2, 2]._TileType, Is.EqualTo("DECOR_WINDMILL"));
        Assert.That(tiles[2, 2]._LinkedTileObject, Is.EqualTo(tiles[1, 1].Owner));
        mGrid.ReplaceTile(1, 1, Level);
        Assert.That((tiles[2, 2]._TileType, tiles[2, 2]._IsLinkedTile), Is.EqualTo((TileData.EmptyTile, false)));
        mGrid.ReplaceTile(3, 1, "DECOR_WINDMILL");
        Assert.That(
            mGrid.GetGridSaveData()._GridData.Select(Describe),
            Is.EqualTo(new[] { $"1 1 {Level} {TileData.NoChute}" }),
            "it needs a row below"
        );
    }

    // The last value is the rotation of the chute in degrees, where 0 is the upper edge.
    [TestCase(0, 0, Level, -90)]
    [TestCase(0, 0, "TILE_CURVED_TOPLEFT", 0)]
    [TestCase(0, 2, "TILE_CURVED_BOTTOMRIGHT", 90)]
    [TestCase(2, 0, Upright, 180)]
    [TestCase(2, 0, Level, -90)]
    [TestCase(2, 2, "TILE_CURVED_TOPRIGHT", 90)]
    [TestCase(1, 2, Level, 90)]
    [TestCase(1, 1, Level, null)]
    public void AChuteStandsWhereItsTileIsOpen(int row, int column, string tile, int? turn)
    {
        // At (0, 0) a curve open to the top and the left meets two edges, and the upper one wins.
        // In the middle of a 3 by 3 board no opening meets an edge, so no chute may appear.
        var tiles = mGrid.GenerateGrid(3, 3, false);
        mGrid.ReplaceTile(row, column, tile);
        mGrid.ReplaceChute(row, column, TileData.Exit);
        mGrid.ReplaceTile(row, column, tile);
        var chute = tiles[row, column]._ChuteChildObject;
        Assert.That(chute == null, Is.EqualTo(turn == null));
        if (chute != null)
            Assert.That(
                Vector3.Distance(
                    chute.Transform.Forward,
                    Vector3.Transform(-Vector3.UnitZ, Maths.Turn(new Vector3(0, turn!.Value, 0)))
                ),
                Is.LessThan(.01f),
                "it looks into the board"
            );
    }

    [Test]
    public void BoatsGoOnWhereTheNextWayBeginsNearest()
    {
        var tiles = mGrid.GenerateGrid(5, 5, false);
        Assert.That(
            mGrid.GetNextTileToMove(tiles[2, 2].Transform.Position, (2, 2)),
            Is.SameAs(tiles[1, 2]),
            "of equal ones the one above"
        );
        foreach (
            var (row, column, tile) in new[]
            {
                (2, 2, Level),
                (2, 1, "TILE_CURVED_TOPRIGHT"),
                (1, 2, Upright),
                (2, 3, Upright),
            }
        )
            mGrid.ReplaceTile(row, column, tile);
        using (Assert.EnterMultipleScope())
        {
            // The neighbours' openings decide, not the tile's own: the upright flume above counts
            // although the level one doesn't open upwards, while the upright one at (2, 3) has no
            // opening to the left.
            Assert.That(mGrid.FindValidExitPath(tiles[2, 2]), Is.EqualTo(new[] { tiles[2, 1], tiles[1, 2] }));
            Assert.That(mGrid.GetNextTileToMove(new Vector3(-.5f, 3, 0), (2, 2)), Is.SameAs(tiles[2, 1]));
            Assert.That(
                mGrid.IsValidPath(tiles[2, 2].Transform.Position, tiles[2, 2], TileData.Exit),
                Is.False,
                "there is no chute"
            );
        }
    }

    private static string Describe(GridData cell) => $"{cell._X} {cell._Y} {cell._TileType} {cell._ChuteType}";
}
