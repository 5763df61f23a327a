namespace DEZidaz;

using DEZidaz.Tween;
using ZVQMiniGames.Util;

/// <summary>
/// The eye: all of the house, or one room to furnish. Two taps lead into a room, a finger pulls the view on to its neighbours.
/// </summary>
public partial class DollhouseManager
{
    private const int NoFinger = -1;
    private const float NearFieldOfView = 30;
    private const float SettleDuration = .2f;
    private const float FirstLookLasts = 1;
    private const float BuildingMargin = 4;

    /// <summary>Seconds until a finger can push the view: children push fast.</summary>
    private const float PushSensitivity = .05f;

    /// <summary>Seconds in which more taps of an eager finger, which has just left a room or the shop, lead no further out.</summary>
    private const float EagerTaps = 1;

    /// <summary>Metres that the whole house leaves free above and below it.</summary>
    private const float RoofAndSky = 4.5f;

    /// <summary>Where the open side of the rooms stands, in metres before the middle of the house.</summary>
    private const float RoomFront = 2;

    /// <summary>A ray through the middle of the screen meets the colliders of rooms that far away.</summary>
    private const float FocusReach = 5;

    /// <summary>Where rooms end for taps: at their open side, or far before it, so that the short ray meets them.</summary>
    private const float FrontFromAfar = 2;
    private const float FrontFromNear = 7.5f;

    public Camera _Camera;
    public DollhouseCamera _CameraAspect4By3;
    public DollhouseCamera _CameraAspect16By9AndAbove;

    /// <summary>Shown while one room fills the view.</summary>
    public UIGameHUD _GameHUD;
    public UIRoomBuilder _RoomBuilderUI;

    /// <summary>Parts of the names of what the tutorial talks about.</summary>
    public string _DHTutRoomToClick;
    public string _DHTutItemToClick;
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
        if (!IsListening(fingerID))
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

    /// <summary>The room below a point of the screen, if the child can go in now.</summary>
    public SceneObject? FindRoomToEnter(int fingerID, Vector2 point) =>
        pIsCameraZoomed || mBuildMode || !IsListening(fingerID)
            ? null
            : FindRoom(_Camera.ScreenRay(point), float.PositiveInfinity);

    /// <summary>Leads into a room that was named, by a sign or a hint.</summary>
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
        if (
            !pIsCameraZoomed
            || !IsListening(fingerID)
            || mIsCameraDragging && fingerID != Inputs.PointerNumber
            || _RoomBuilderUI.IsHolding(fingerID)
            || Pointers.IsOverCanvas(fingerID)
        )
            return;
        // A hand that only rests on the screen leaves the view to this finger.
        mIsCameraDragging = true;
        mDragFingerID = fingerID;
        mCameraDragStartPos = _Camera.Transform.LocalPosition;
    }

    public bool OnDrag(Vector2 newPosition, Vector2 oldPosition, int fingerID)
    {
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

    /// <summary>Back to the whole house.</summary>
    public void OnExit()
    {
        if (!pIsCameraZoomed)
            return;
        pIsCameraZoomed = false;
        HoldWaysOut();
    }

    /// <summary>The buttons that lead out lie in one place, so for a moment they don't answer.</summary>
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

    /// <summary>Only the named room can be entered, or, when it is lifted, every room.</summary>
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
        // The child sees its whole house, and who lives there now.
        if (room == null)
            OnExit();
        UpdateDollhouse();
        if (room != null)
            ComeBackTo(room);
    }

    /// <summary>To the room where the child was when the house was put together anew.</summary>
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

    // While rooms are added, the free places beside the house must be seen, too.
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

    // A narrow tower needs a wider lens.
    private (Vector3 Place, float FieldOfView) LookAtAll(float left, float right, int floors)
    {
        // The stairs belong to the house, too.
        left = Math.Max(left, mStairwayWidth / 2);
        right = Math.Min(right, -mStairwayWidth / 2);
        var place = new Vector3(
            (right + left) / 2,
            mCameraHeightRange.GetMappedValue(floors),
            mCameraZoomRange.GetMappedValue(Math.Abs(right) + Math.Abs(left))
        );
        var halfHeight = _RoomHeight / 2 * floors + RoofAndSky;
        var fieldOfView = 2 * MathF.Atan(halfHeight / (place.Z - RoomFront)) * Maths.RadiansToDegrees;
        return (place, Math.Max(NearFieldOfView, fieldOfView));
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

    // Figures and furniture don't stand in the way.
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
