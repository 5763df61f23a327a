namespace ZVQMiniGames.Dominoes;

using System.Text.Json;

/// <summary>Entry of a board's file: a slot of two neighboring cells. The file has two entries for each slot.</summary>
public class DominoTile : Tile
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true };

    public DominoOrientation pOrientation { get; init; }

    public static List<DominoTile> Read(string file) =>
        JsonSerializer
            .Deserialize<List<Entry>>(file, Options)!
            .ConvertAll(entry => new DominoTile
            {
                pIndex = entry.index,
                pLinkedTileIndex = entry.linkedTileIndex,
                pOrientation = entry.orientation,
            });

    private sealed record Entry(TileIndex index, TileIndex linkedTileIndex, DominoOrientation orientation);
}
