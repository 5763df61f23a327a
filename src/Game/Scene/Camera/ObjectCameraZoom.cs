/*
 * Moves the preview camera between a resting place and a close-up by tweens. DoZoomInOut notes the
 * resting place, picks a destination from the marker or the named part, and hands it to Glide;
 * ResetCamera glides back. pZoomedIn changes when a glide is started, not when it ends, and
 * decides whether a further request moves the camera.
 */
namespace DEZidaz;

using DEZidaz.Tween;

/// <summary>Zooms a preview camera smoothly to a marker or to a part of the previewed object, and back.</summary>
public class ObjectCameraZoom : Component
{
    /// <summary>Raised at the end of a zoom, with the name of the part and whether the camera is now close.</summary>
    public Action<string, bool>? OnZoomAnimDone;

    public Transform? _PreviewCamera;

    /// <summary>Resting place of the camera; its initial position if null.</summary>
    public Transform? _CameraStartMarker;
    public Transform? _CameraZoomMarker;

    /// <summary>Zooms to <see cref="_CameraZoomMarker"/> instead of to named parts.</summary>
    public bool _UsePositionMarker;
    public TweenParam _ZoomParam;
    public List<ObjectPathMap> _ObjectPathMap;

    /// <summary>
    /// Set by the first DoZoomInOut and then kept, so that a camera that is already close is not
    /// taken for one at rest.
    /// </summary>
    private Vector3? mCameraInitialPosition;
    private Vector3? mDestination;
    private string mPartType = "";

    /// <summary>
    /// Setting this moves nothing, but affects whether the next zoom or reset does.
    /// </summary>
    public bool pZoomedIn { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Reads both fields when the tween ends, so it reports the latest part and direction.
        _ZoomParam.pOnTweenCompleteCallback = _ => OnZoomAnimDone?.Invoke(mPartType, pZoomedIn);
    }

    public void DoZoomInOut(bool zoomIn, Transform? rootTransform, string? objcetName)
    {
        if (!HasCamera())
            return;
        mCameraInitialPosition ??= _CameraStartMarker == null ? _PreviewCamera!.Position : _CameraStartMarker.Position;
        if (!zoomIn)
        {
            ResetCamera(true);
            return;
        }
        // The same part again keeps its known destination, which lets it be zoomed to after a
        // reset.
        if (_UsePositionMarker)
            mDestination = FindMarker();
        else if ((objcetName ?? "") != mPartType)
            TakePart(rootTransform, objcetName ?? "");
        // Without a destination, for instance when no part has been named yet, the camera stays
        // where it is.
        if (pZoomedIn || mDestination is not { } destination)
            return;
        pZoomedIn = true;
        Glide(destination);
    }

    public void ResetCamera(bool forced)
    {
        if (!HasCamera() || !pZoomedIn && !forced)
            return;
        pZoomedIn = false;
        // Before any zoom request there is no noted place, so a forced reset ends where the camera
        // already is.
        Glide(mCameraInitialPosition ?? _PreviewCamera!.Position);
    }

    private bool HasCamera()
    {
        if (_PreviewCamera != null)
            return true;
        ZVDebug.LogWarning("Preview camere is missing: " + Name);
        return false;
    }

    private Vector3? FindMarker()
    {
        if (_CameraZoomMarker != null)
            return _CameraZoomMarker.Position;
        ZVDebug.LogWarning("==== _ZoomMarker is missing ====" + Name);
        return mCameraInitialPosition;
    }

    private void TakePart(Transform? root, string part)
    {
        mPartType = part;
        // Lets the camera glide straight from one part to another, without a reset in between.
        pZoomedIn = false;
        var map = _ObjectPathMap.Find(one => one._Name == part);
        var found = map == null || root == null ? null : root.Owner.FindChild(map._Path);
        // A part at (1, 2, 0) with the offset (0, 0, 3) gives (1, 2, 3). If it isn't found, the
        // zoom leads to the resting place.
        mDestination = found == null ? mCameraInitialPosition : found.Transform.Position + map!._Offset;
        if (found == null)
            ZVDebug.LogWarning(
                "No object found for the: " + part + "  under root object: " + (root == null ? "" : root.Name)
            );
    }

    private void Glide(Vector3 destination)
    {
        var camera = _PreviewCamera!.Owner;
        // Ends a glide still under way, so that two don't compete; the new one starts from
        // wherever the camera has got to.
        Tween.Tween.Stop(camera);
        Tween.Tween.MoveTo(camera, camera.Transform.Position, destination, _ZoomParam);
    }
}
