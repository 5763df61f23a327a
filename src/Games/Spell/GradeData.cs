namespace ZVQMiniGames.Sequence.ChompelSpelling;

using ZVQMiniGames.Chompel.Book;

/// <summary>
/// Spell settings for one grade. Only grade, levels and lives are used: the board's size comes from its grid, and both touch and keys
/// always work.
/// </summary>
[SceneRecord]
public class GradeData
{
    public string _Name = "";
    public Grade _Grade;
    public ControlType _ControlType;
    public GridSize _NormalDisplayGridSize = new();
    public GridSize _WideDisplayGridSize = new();
    public LevelData[] _LevelData;

    /// <summary>Lives at the start of each board.</summary>
    public int _Lives = 3;

    public int pRows => Size._Rows;
    public int pColumns => Size._Columns;

    private GridSize Size => IsWideDisplay() ? _WideDisplayGridSize : _NormalDisplayGridSize;

    public static bool IsWideDisplay() => Chompel.Book.GradeData.IsWideDisplay();
}
