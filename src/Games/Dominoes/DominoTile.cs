namespace ZVQMiniGames.Dominoes;

/// <summary>An entry of a board's file: two neighbouring places for one domino. The file has two of them for each.</summary>
public struct DominoTile
{
    public TileIndex index, linkedTileIndex;
}
