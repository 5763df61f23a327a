namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>Saved layout of a board. A tile that covers four cells is listed once, at the upper left one.</summary>
[SceneRecord]
public class GridSave
{
    /// <summary>Only a label for those who make boards.</summary>
    public string _Name = "";
    public int _Rows;
    public int _Columns;
    public int _AnswerScannerCount;
    public List<GridData> _GridData = [];
}
