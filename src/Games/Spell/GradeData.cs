namespace ZVQMiniGames.Sequence.ChompelSpelling;

using ZVQMiniGames.Chompel.Book;

/// <summary>The board's size stands in its grid, and fingers and keys always steer: of these the game takes grade, levels and lives.</summary>
[SceneRecord]
public class GradeData
{
    public string _Name = "";
    public Grade _Grade;
    public ControlType _ControlType;
    public GridSize _NormalDisplayGridSize = new();
    public GridSize _WideDisplayGridSize = new();
    public LevelData[] _LevelData;

    /// <summary>At the start of each board.</summary>
    public int _Lives = 3;

    public int pRows => Size._Rows;
    public int pColumns => Size._Columns;

    private GridSize Size => IsWideDisplay() ? _WideDisplayGridSize : _NormalDisplayGridSize;

    public static bool IsWideDisplay() => Chompel.Book.GradeData.IsWideDisplay();
}
