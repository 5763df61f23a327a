namespace DEZidaz;

using DEZidaz.Tween;
using ZVQMiniGames.Util;

/// <summary>
/// Camera of the house: shows all of it, or one room to furnish. A double tap zooms into a room, and a drag moves on to its neighbors.
/// </summary>
public partial class DollhouseManager
{
    private const int NoFinger = -1;
    private const float NearFieldOfView = 30;
    private const float SettleDuration = .2f;
    private const float FirstLookLasts = 1;
    private const float BuildingMargin = 4;

    /// <summary>Time until a touch can become a drag, in seconds. Short, because children swipe fast.</summary>
    private const float PushSensitivity = .05f;

    /// <summary>Time for which the exit buttons ignore taps after the child has left a room or the shop, in seconds.</summary>
    private const float EagerTaps = 1;

    /// <summary>Height of the roof, its chimney and some sky above the top floor in the overview, in meters.</summary>
    private const float RoofAndSky = 5.5f;

    /// <summary>Height of the garden's edge below the ground floor in the overview, in meters.</summary>
    private const float Garden = .9f;

    /// <summary>Distance of the rooms' open side from the middle of the house, in meters.</summary>
    private const float RoomFront = 2;

    /// <summary>Length of the raycast that finds the room in the middle of the screen, in meters.</summary>
    private const float FocusReach = 5;

    /// <summary>Front of the rooms' colliders in the overview: their open side.</summary>
    private const float FrontFromAfar = 2;

    /// <summary>Front of the rooms' colliders while zoomed in: far in front of the rooms, within reach of the short raycast.</summary>
    private const float FrontFromNear = 7.5f;

    public Camera _Camera;
    public DollhouseCamera _CameraAspect4By3;
    public DollhouseCamera _CameraAspect16By9AndAbove;

    /// <summary>Shown while the camera is zoomed into a room.</summary>
    public UIGameHUD _GameHUD;
    public UIRoomBuilder _RoomBuilderUI;

    /// <summary>Part of the name of the room that the tutorial asks the child to enter.</summary>
    public string _DHTutRoomToClick;

    /// <summary>Part of the name of the furniture that the tutorial asks the child to tap.</summary>
    public string _DHTutItemToClick;

    /// <summary>Part of the name of the room to which the tutorial asks the child to drag the view.</summary>
    public string _DHTutRoomToDrag;

    [NotInScene]
    public bool _IsMapProgressionTutPlaying;
    public Action? OnTutorialRoomClicked;
    public Action? OnTutorialItemClicked;
    public Action? OnTutorialRoomDragged;

    private Vector3 mCamZoomPos;
    private float mCamZoomDuration;
    private float mCamDragSpeed;
    private MinMax mCamVerticalClampOffset = new();
    private MinMax mCamHorizontalClampOffset = new();
    private RangeMap mCameraZoomRange;
    private RangeMap mCameraHeightRange;
    private Vector3 mCamStartPos;
    private float mOverviewFieldOfView = NearFieldOfView;
    private MinMax mHorizontalClamp = new();
    private MinMax mVerticalClamp = new();
    private bool mAllowInputs = true;
    private double mPrevClickTime = -1;
    private readonly float mDoubleClickDelay = .3f;
    private bool mIsCameraDragging;
    private int mDragFingerID = NoFinger;

    /// <summary>Fingers that began to drag on the tray or a button. They don't move the view, even if they leave it.</summary>
    private readonly HashSet<int> mFingersOnCanvas = [];
    private Vector3 mCameraDragStartPos;
    private float mUsualSensitivity;
    private bool mTutorialRoomClick;
    private bool mTutorialItemClick;
    private bool mTutorialRoomDrag;
    private (float From, float To, double Begin, float Duration) mLens;

    public bool pIsCameraZoomed
    {
        get;
        set
        {
            field = value;
            OnCameraZoomUpdated(value);
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (mLens.Duration <= 0)
            return;
        var part = Math.Clamp((float)(Clock.Game - mLens.Begin) / mLens.Duration, 0, 1);
        _Camera.FieldOfView = mLens.From + (mLens.To - mLens.From) * part;
        if (part >= 1)
            mLens = default;
    }

    public void InitCamera()
    {
        var shape = Screen.Width * 9 >= Screen.Height * 16 ? _CameraAspect16By9AndAbove : _CameraAspect4By3;
        mCamZoomPos = shape._CameraZoomPos;
        mCamZoomDuration = shape._CameraZoomDuration;
        mCamDragSpeed = shape._CameraDragSpeed;
        mCamVerticalClampOffset = shape._CameraVerticalClampOffset;
        mCamHorizontalClampOffset = shape._CameraHorizontalClampOffset;
        mCameraZoomRange = shape._CameraZoomRange;
        mCameraHeightRange = shape._CameraHeightRange;
    }

    public void OnCameraZoomUpdated(bool zoomed)
    {
        ShapeRooms(zoomed);
        if (zoomed && pZoomedRoom is { } room)
        {
            _DollhouseAudio.Play(_DollhouseAudio._ZoomInSFX);
            CameraMove(_Camera.Transform.Position, room.Transform.Position - mCamZoomPos, mCamZoomDuration);
            Enter(room);
            _GameHUD.pVisible = true;
        }
        else
        {
            _DollhouseAudio.Play(_DollhouseAudio._ZoomOutSFX);
            CameraMove(
                _Camera.Transform.Position,
                mCamStartPos,
                mCamZoomDuration + (mIsFirstLoad ? FirstLookLasts : 0)
            );
            if (pZoomedRoom is { } former)
                SetCollider(former, true);
            pZoomedRoom = null;
            _GameHUD.pVisible = _RoomBuilderUI.pVisible = false;
            _RoomBuilderUI.OnExit();
        }
        OnDollhouseCameraUpdated?.Invoke(zoomed);
    }

    public void CameraMove(Vector3 start, Vector3 end, float duration)
    {
        mAllowInputs = false;
        mLens = (_Camera.FieldOfView, pIsCameraZoomed ? NearFieldOfView : mOverviewFieldOfView, Clock.Game, duration);
        Tween.Tween.MoveTo(
            _Camera.Owner,
            start,
            end,
            new TweenParam(duration, EaseType.EaseInOutQuad, OnCameraMoveDone)
        );
    }

    public void UpdateCameraClamp()
    {
        mHorizontalClamp = new MinMax();
        mVerticalClamp = new MinMax();
        foreach (var rooms in mRoomsDict.Values)
        {
            if (rooms.Count == 0)
                continue;
            var first = rooms[0]._Object.Transform.Position.X;
            var last = rooms[^1]._Object.Transform.Position.X;
            if (first > mHorizontalClamp.Max)
                mHorizontalClamp.Max = first + mCamHorizontalClampOffset.Min;
            if (last < mHorizontalClamp.Min)
                mHorizontalClamp.Min = last + mCamHorizontalClampOffset.Max;
        }
        mVerticalClamp.Min = mCamVerticalClampOffset.Min + 1;
        mVerticalClamp.Max = _RoomHeight * (pFloorCount + 1) + mCamVerticalClampOffset.Max;
    }

    public void UpdateCameraZoom()
    {
        var (left, right) = HousePlan.Reach(mRoomsDict.Values);
        (mCamStartPos, mOverviewFieldOfView) = LookAtAll(left, right, pFloorCount + 1);
    }

    public void OnFingerUp(int fingerID, Vector2 position)
    {
        if (!IsListening(fingerID) || Inputs.IsResting(fingerID))
            return;
        if (
            mTutorialItemClick
            && PhysicsWorld.Ray(RayThrough(fingerID), out var hit)
            && hit.Collider.Owner.Name.Contains(_DHTutItemToClick, StringComparison.Ordinal)
            && OnTutorialItemClicked != null
        )
        {
            mTutorialItemClick = false;
            if (pZoomedRoom?.Get<DollhouseRoom>() is { } room)
                room.UnHighlightAllObjects();
            OnTutorialItemClicked();
        }
        if (
            Clock.Real - mPrevClickTime < mDoubleClickDelay
            && mPrevClickTime >= 0
            && mRoomSlotObjects.Count == 0
            && !mBuildMode
        )
            OnDoubleClick(fingerID);
        else
            mPrevClickTime = Clock.Real;
    }

    public void OnDoubleClick(int fingerID)
    {
        if (!pIsCameraZoomed && FindRoom(RayThrough(fingerID), float.PositiveInfinity) is { } room)
            ZoomInto(room);
    }

    /// <summary>Returns the room at a point on the screen, or null if there is none or the child can't enter it now.</summary>
    public SceneObject? FindRoomToEnter(int fingerID, Vector2 point) =>
        pIsCameraZoomed || mBuildMode || !IsListening(fingerID)
            ? null
            : FindRoom(_Camera.ScreenRay(point), float.PositiveInfinity);

    /// <summary>Zooms into a given room, for instance one that a sign or a hint leads to.</summary>
    public void ZoomInto(SceneObject room)
    {
        if (pIsCameraZoomed || !mAllowInputs || mBuildMode)
            return;
        pZoomedRoom = room;
        pIsCameraZoomed = true;
        if (!mTutorialRoomClick || !room.Name.Contains(_DHTutRoomToClick, StringComparison.Ordinal))
            return;
        mTutorialRoomClick = false;
        OnTutorialRoomClicked?.Invoke();
    }

    public void OnDragStart(Vector2 position, int fingerID)
    {
        var isOnCanvas = Pointers.IsOverCanvas(fingerID);
        if (isOnCanvas)
            mFingersOnCanvas.Add(fingerID);
        else
            mFingersOnCanvas.Remove(fingerID);
        if (
            !pIsCameraZoomed
            || !IsListening(fingerID)
            || mIsCameraDragging
                && !Inputs.IsResting(mDragFingerID)
                && _Camera.Transform.LocalPosition != mCameraDragStartPos
            || _RoomBuilderUI.IsHolding(fingerID)
            || isOnCanvas
        )
            return;
        if (!mIsCameraDragging)
            mCameraDragStartPos = _Camera.Transform.LocalPosition;
        // Replaces a drag by another finger, which may only be resting on the screen.
        mIsCameraDragging = true;
        mDragFingerID = fingerID;
    }

    public bool OnDrag(Vector2 newPosition, Vector2 oldPosition, int fingerID)
    {
        // The finger that went down first may only be resting on the screen.
        if (mIsCameraDragging && fingerID != mDragFingerID && !mFingersOnCanvas.Contains(fingerID))
            OnDragStart(newPosition, fingerID);
        if (!mIsCameraDragging || fingerID != mDragFingerID || !IsListening(fingerID))
            return false;
        var way = -mCamDragSpeed * (oldPosition - newPosition) / new Vector2(Screen.Width, Screen.Height);
        var eye = _Camera.Transform.Position;
        var margin = mBuildMode ? BuildingMargin : 0;
        eye.X = Math.Clamp(eye.X + way.X, mHorizontalClamp.Min - margin, mHorizontalClamp.Max + margin);
        eye.Y = Math.Clamp(eye.Y + way.Y, mVerticalClamp.Min, Math.Max(mVerticalClamp.Max, mVerticalClamp.Min));
        _Camera.Transform.Position = eye;
        return true;
    }

    public void OnDragEnd(Vector2 position, int fingerID)
    {
        if (!mIsCameraDragging || fingerID != mDragFingerID)
            return;
        mIsCameraDragging = false;
        mDragFingerID = NoFinger;
        if (!pIsCameraZoomed)
            return;
        if (CurrentFocusedRoom() is { } room && !ReferenceEquals(room, pZoomedRoom))
        {
            if (pZoomedRoom is { } former)
                SetCollider(former, true);
            pZoomedRoom = room;
            _RoomBuilderUI.OnExit();
            Enter(room);
            if (_Hour != null)
                _Hour.OnCameraUpdated(true);
            CameraMove(_Camera.Transform.Position, room.Transform.Position - mCamZoomPos, SettleDuration);
        }
        else
        {
            CameraMove(_Camera.Transform.Position, mCameraDragStartPos, SettleDuration);
        }
    }

    public SceneObject? CurrentFocusedRoom() =>
        FindRoom(_Camera.ScreenRay(new Vector2(Screen.Width / 2, Screen.Height / 2)), FocusReach);

    public void DollhouseInputs(bool touchInput, bool uiInput)
    {
        mAllowInputs = touchInput;
        _AddRoomUI.pState = _GameHUD.pState = uiInput ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
    }

    /// <summary>Returns to the view of the whole house.</summary>
    public void OnExit()
    {
        if (!pIsCameraZoomed)
            return;
        pIsCameraZoomed = false;
        HoldWaysOut();
    }

    /// <summary>Disables the exit buttons for a moment: they share a position, so repeated taps would lead too far out.</summary>
    public void HoldWaysOut()
    {
        SwitchWaysOut(WidgetState.INTERACTIVE, WidgetState.NOT_INTERACTIVE);
        CancelCalls(nameof(OpenWaysOut));
        CallLater(nameof(OpenWaysOut), EagerTaps);
    }

    public void CheckTutorialRoomClick()
    {
        if (mTutorialRoomClick)
            return;
        BlockClicksOnRoom(true, _DHTutRoomToClick);
        mTutorialRoomClick = true;
    }

    public void CheckTutorialItemClick()
    {
        if (mTutorialItemClick)
            return;
        if (pZoomedRoom?.Get<DollhouseRoom>() is { } room)
            room.HighlightTutorialItem(_DHTutItemToClick);
        mTutorialItemClick = true;
    }

    public void CheckTutorialRoomDrag()
    {
        BlockClicksOnRoom(true, _DHTutRoomToDrag);
        mTutorialRoomDrag = true;
    }

    /// <summary>Blocks taps on all rooms except the named one; unblocks them if <paramref name="enable"/> is false.</summary>
    public void BlockClicksOnRoom(bool enable, string? ignoreRoom)
    {
        foreach (var room in mRooms)
            if (room.Get<BoxCollider>() is { } box)
                box.IsTrigger =
                    enable != (ignoreRoom != null && room.Name.Contains(ignoreRoom, StringComparison.Ordinal));
        foreach (var stairs in mStairs)
            if (stairs.Get<BoxCollider>() is { } box)
                box.IsTrigger = enable;
    }

    public void OnTutorialCompleted()
    {
        BlockClicksOnRoom(false, null);
        var room = _TutorialManager != null && _TutorialManager.pIsBrokenOff ? pZoomedRoom : null;
        // The overview shows the child the whole house and everyone who lives there now.
        if (room == null)
            OnExit();
        UpdateDollhouse();
        if (room != null)
            ComeBackTo(room);
    }

    /// <summary>Zooms back into the room that the child was in before the house was rebuilt.</summary>
    private void ComeBackTo(SceneObject room)
    {
        _RoomBuilderUI.OnExit();
        pZoomedRoom = room;
        pIsCameraZoomed = true;
    }

    public void OnLevelReady()
    {
        if (_TutorialManager != null && !_TutorialManager.pIsTutCompleted)
            _TutorialManager.PlayTutorial();
        else if (!_IsMapProgressionTutPlaying && !AddRoomTutorialManager.pIsTutorialPlaying)
            _AddRoomUI.CheckAddRoomTutorial();
    }

    private void OpenWaysOut() => SwitchWaysOut(WidgetState.NOT_INTERACTIVE, WidgetState.INTERACTIVE);

    private void SwitchWaysOut(WidgetState from, WidgetState to)
    {
        foreach (var way in new UI?[] { _UINavigation, _GameHUD })
            if (way != null && way.pState == from)
                way.pState = to;
    }

    private void OnCameraMoveDone(object? tweened)
    {
        if (this == null)
            return;
        if (mIsFirstLoad)
        {
            UpdateRoofs();
            mIsFirstLoad = false;
        }
        if (
            mTutorialRoomDrag
            && pZoomedRoom is { } room
            && room.Name.Contains(_DHTutRoomToDrag, StringComparison.Ordinal)
        )
        {
            mTutorialRoomDrag = false;
            OnTutorialRoomDragged?.Invoke();
        }
        if (!AddRoomTutorialManager.pIsTutorialPlaying && !_IsMapProgressionTutPlaying)
            mAllowInputs = true;
    }

    // Moves the camera to the overview, which includes the markers for free places beside the house.
    private void ShowOverview()
    {
        if (pIsCameraZoomed)
            return;
        var (left, right) = HousePlan.Reach(mRoomsDict.Values);
        var place = mCamStartPos;
        var lens = mOverviewFieldOfView;
        if (mRoomSlotObjects.Count > 0)
        {
            var places = mRoomSlotObjects.ConvertAll(slot => slot.Transform.Position);
            (place, lens) = LookAtAll(
                Math.Max(left, places.Max(one => one.X) + _RoomWidth / 2),
                Math.Min(right, places.Min(one => one.X) - _RoomWidth / 2),
                (int)MathF.Round(places.Max(one => one.Y) / _RoomHeight) + 1
            );
        }
        CameraMove(_Camera.Transform.Position, place, mCamZoomDuration);
        mLens.To = lens;
    }

    // Returns a camera position and a field of view that show the whole house. Tall, narrow houses need a wider angle.
    private (Vector3 Place, float FieldOfView) LookAtAll(float left, float right, int floors)
    {
        // The staircase must be visible as well.
        left = Math.Max(left, mStairwayWidth / 2);
        right = Math.Min(right, -mStairwayWidth / 2);
        var place = new Vector3(
            (right + left) / 2,
            mCameraHeightRange.GetMappedValue(floors),
            mCameraZoomRange.GetMappedValue(Math.Abs(right) + Math.Abs(left))
        );
        var tilt = MathF.Asin(_Camera.Transform.Forward.Y);
        var away = place.Z - RoomFront;
        var up = MathF.Atan((_RoomHeight * floors + RoofAndSky - place.Y) / away) - tilt;
        var down = MathF.Atan((place.Y + Garden) / away) + tilt;
        return (place, Math.Max(NearFieldOfView, 2 * Math.Max(up, down) * Maths.RadiansToDegrees));
    }

    private void Enter(SceneObject room)
    {
        SetCollider(room, false);
        var canFurnish = room.Get<DollhouseRoom>() != null;
        if (canFurnish)
            _RoomBuilderUI.OnRoomSelected(room);
        _RoomBuilderUI.pVisible = canFurnish && !DollhouseTutorialManager.pIsTutorialPlaying;
    }

    private bool IsListening(int fingerID) =>
        mAllowInputs && mInitialized && TouchManager.pInstance?.TouchStartedOnUI(fingerID) != true;

    private Ray RayThrough(int fingerID)
    {
        var place = ZVInput.GetFingerOrMousePos(fingerID) ?? Vector3.Zero;
        return _Camera.ScreenRay(new Vector2(place.X, place.Y));
    }

    // Raycast for the nearest room or staircase. Characters and furniture don't block it.
    private static SceneObject? FindRoom(Ray ray, float distance)
    {
        foreach (var hit in PhysicsWorld.RayAll(ray, distance).OrderBy(hit => hit.Distance))
            if (
                !hit.Collider.IsTrigger
                && (hit.Collider.Get<DollhouseRoom>() != null || hit.Collider.Get<DollhouseStairway>() != null)
            )
                return hit.Collider.Owner;
        return null;
    }

    private static void SetCollider(SceneObject room, bool on)
    {
        if (room.Get<BoxCollider>() is { } box)
            box.Enabled = on;
    }

    private void ShapeRooms(bool zoomed)
    {
        foreach (var room in mRooms.Concat(mStairs))
        {
            if (room == null || room.Get<BoxCollider>() is not { } box)
                continue;
            var back = box.Center.Z - box.Size.Z / 2;
            var front = zoomed ? FrontFromNear : FrontFromAfar;
            box.Center = box.Center with { Z = (back + front) / 2 };
            box.Size = box.Size with { Z = front - back };
        }
    }
}
