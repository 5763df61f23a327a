namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>One cell of the board. Rows count from the top, columns from the left.</summary>
public sealed record TileData(int pRow, int pColumn, string _TileType, string _ChuteType)
{
    public const string SwitcherDial = "TILE_SWITCHERDIAL", AnswerScanner = "TILE_ANSWERSCANNER";
    public const string Entry = "CHUTE_ENTRY", Exit = "CHUTE_EXIT";

    /// <summary>Lies on the cell right of it, below it and between these, too.</summary>
    public bool pIsFourTileBox => _TileType is SwitcherDial or "DECOR_LIGHTHOUSE" or "DECOR_WINDMILL";
}
