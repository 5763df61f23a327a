namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Graphics;

/// <summary>A tile or a chute: its type, and how boats and water pass through it.</summary>
public class TileData : Component
{
    public const string EmptyTile = "TILE_EMPTY";
    public const string SwitcherDial = "TILE_SWITCHERDIAL";
    public const string AnswerScanner = "TILE_ANSWERSCANNER";
    public const string NoChute = "CHUTE_EMPTY";
    public const string Entry = "CHUTE_ENTRY";
    public const string Exit = "CHUTE_EXIT";

    public string _TileType = EmptyTile;
    public string _ChuteType = NoChute;

    /// <summary>Path of the boats from edge to edge; null if no boat can pass.</summary>
    [Usually("#")]
    public WaypointPath? _Path;

    /// <summary>Scrolling water texture, which flows from the path's first point to its last.</summary>
    [Usually("#Water")]
    public ScrollUV? _WaterMesh;

    /// <summary>True if the cell is covered by a larger tile that belongs to another cell.</summary>
    public bool _IsLinkedTile;
    public SceneObject? _LinkedTileObject;
    public SceneObject? _ChuteChildObject;

    /// <summary>Lets the water flow: 1 keeps its direction, -1 reverses it.</summary>
    public void SetUVScrollDirection(int direction)
    {
        if (_WaterMesh == null)
            return;
        _WaterMesh.Enabled = true;
        _WaterMesh._VSpeed *= direction;
    }

    /// <summary>Called when another tile is dropped here, which then replaces this one.</summary>
    public void OnTileTypeUpdated(SceneObject? droppedTile)
    {
        if (droppedTile != null && GridManager.pInstance.OrNull() is { } grid)
            grid.ReplaceTile(Owner, grid.GetTileTypeName(droppedTile) ?? EmptyTile);
    }

    public void OnChuteTypeUpdated(SceneObject? droppedTile)
    {
        if (droppedTile == null || GridManager.pInstance.OrNull() is not { } grid)
            return;
        grid.ReplaceChute(Owner, grid.GetChuteTypeName(droppedTile) ?? NoChute);
    }

    public void UpdateTileLink(string tileType, bool linkedtile)
    {
        _TileType = tileType;
        _IsLinkedTile = linkedtile;
    }
}
