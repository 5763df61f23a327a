namespace ZVQMiniGames.Sorting.ConveyorBelt;

using DEZidaz.Graphics;

/// <summary>A tile or a chute: what it is, and how the water runs through it.</summary>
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

    /// <summary>From edge to edge; none where no boat can go.</summary>
    [Usually("#")]
    public WaypointPath? _Path;

    /// <summary>Flows from the path's first point to its last.</summary>
    [Usually("#Water")]
    public ScrollUV? _WaterMesh;

    /// <summary>Covered by something larger, which lies in another cell.</summary>
    public bool _IsLinkedTile;
    public SceneObject? _LinkedTileObject;
    public SceneObject? _ChuteChildObject;

    /// <summary>Lets the water flow: 1 as it did, -1 the other way.</summary>
    public void SetUVScrollDirection(int direction)
    {
        if (_WaterMesh == null)
            return;
        _WaterMesh.Enabled = true;
        _WaterMesh._VSpeed *= direction;
    }

    /// <summary>Something was dropped here, which takes the place of this tile.</summary>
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
