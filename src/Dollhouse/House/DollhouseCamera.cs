namespace DEZidaz;

using ZVQMiniGames.Util;

/// <summary>Camera settings of the house for one aspect ratio.</summary>
[SceneRecord]
public class DollhouseCamera
{
    /// <summary>Offset from the camera to a room that fills the screen.</summary>
    public Vector3 _CameraZoomPos = new(0, -2.8f, -12.2f);
    public float _CameraZoomDuration = 1;

    /// <summary>Distance that the camera moves when a finger is dragged across the whole screen, in meters.</summary>
    public float _CameraDragSpeed = 12;

    /// <summary>Margins for dragging the view vertically, in meters.</summary>
    public MinMax _CameraVerticalClampOffset = new();

    /// <summary>Margins for dragging the view horizontally, in meters.</summary>
    public MinMax _CameraHorizontalClampOffset = new();

    /// <summary>Maps the width of the house to the camera's distance.</summary>
    public RangeMap _CameraZoomRange;

    /// <summary>Maps the number of floors to the camera's height.</summary>
    public RangeMap _CameraHeightRange;
}
