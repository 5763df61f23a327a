namespace DEZidaz;

using ZVQMiniGames.Util;

/// <summary>How the house is looked at, for one shape of screen.</summary>
[SceneRecord]
public class DollhouseCamera
{
    /// <summary>From the eye to a room that fills the screen.</summary>
    public Vector3 _CameraZoomPos = new(0, -2.8f, -12.2f);
    public float _CameraZoomDuration = 1;

    /// <summary>Metres for a finger that crosses the whole screen.</summary>
    public float _CameraDragSpeed = 12;

    /// <summary>How far the view may be pulled.</summary>
    public MinMax _CameraVerticalClampOffset = new();
    public MinMax _CameraHorizontalClampOffset = new();

    /// <summary>From the house's width to the distance of the eye, and from its floors to the eye's height.</summary>
    public RangeMap _CameraZoomRange;
    public RangeMap _CameraHeightRange;
}
