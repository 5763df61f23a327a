namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>A board as it is kept. What covers four cells stands there once, with the upper left one.</summary>
[SceneRecord]
public class GridSave
{
    /// <summary>For those who make boards.</summary>
    public string _Name = "";
    public int _Rows;
    public int _Columns;
    public int _AnswerScannerCount;
    public List<GridData> _GridData = [];
}
