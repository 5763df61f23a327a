namespace ZVQMiniGames.Chompel.Book;

/// <summary>Munch settings for one grade: controls, size of the board, levels and lives.</summary>
[SceneRecord]
public class GradeData
{
    private const float WideAspect = 1.5f;

    public string _Name = "";
    public Grade _Grade;
    public ControlType _ControlType;
    public GridSize _NormalDisplayGridSize = new();
    public GridSize _WideDisplayGridSize = new();

    /// <summary>Scale of the tiles; small boards have larger ones.</summary>
    public float _TileScale = .85f;
    public LevelData[] _LevelData;

    /// <summary>Lives at the start of each board.</summary>
    public int _Lives = 3;

    public int pRows => Size._Rows;
    public int pColumns => Size._Columns;

    private GridSize Size => IsWideDisplay() ? _WideDisplayGridSize : _NormalDisplayGridSize;

    public static bool IsWideDisplay() =>
        Camera.Main != null && MathF.Round(Camera.Main.Aspect * 100) / 100 > WideAspect;
}
