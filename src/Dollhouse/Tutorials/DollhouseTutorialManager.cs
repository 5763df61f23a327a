namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>Tutorial of a child's first visit to its house: how to enter a room, tap its furniture, and change something.</summary>
public class DollhouseTutorialManager : HouseTutorial
{
    private const string RewardKey = "DollhouseTutorialKey";
    private const string Ended = "DollhouseTutorialEnd";

    // Indices of the steps that are defined in the scene.
    private const int Greeting = 0;
    private const int EnterRoom = 2;
    private const int TapThing = 3;
    private const int PullRoom = 4;
    private const int OpenTray = 5;
    private const int ChooseThing = 10;
    private const int PlaceThing = 11;
    private const int Praise = 12;

    public DollhouseManager _DollhouseManager;
    public DollhouseAvatarNavigation _DollhouseAvatarNavigation;

    /// <summary>Position at which the guide hand shows a double tap.</summary>
    public SceneObject? _HintDoubleTapPos;

    /// <summary>Position at which the guide hand shows a tap.</summary>
    public SceneObject? _HintClickPos;

    /// <summary>Position at which the guide hand shows a drag.</summary>
    public SceneObject? _HintDragPos;
    public SceneObject? _DragTrail;
    public SceneObject? _RoomHighlight;
    public Vector3 _RoomHighlightPos;
    public int _RewardTicketValue = 1;

    /// <summary>Time limit for one step, in seconds. After that, a child who prefers to do something else may.</summary>
    public float _Patience = 45;

    /// <summary>Number of completed dots on the map with which the map's tutorial continues here.</summary>
    public int _DotCompletetionForMapTut = 4;

    protected SceneObject? mRoomHighlight;
    protected bool mCheckForInventoryItemClicked;
    protected bool mCheckForItemSwap;

    private double mStepBegan;
    private int mShownStep = -1;

    static DollhouseTutorialManager() => Stage.Resetting += () => pIsTutorialPlaying = false;

    public static bool pIsTutorialPlaying { get; private set; }

    /// <summary>True if the tutorial was broken off and no other one follows. A child in a room can then play on there.</summary>
    public bool pIsBrokenOff => !mCompletedTutorial && !pIsAwaited;

    /// <summary>True if the map's tutorial continues in the house after this one.</summary>
    private bool pIsAwaited =>
        MapProgressionTutorialManager.IsWaitingFor(Ended)
        && Map.pCurrentMap?.GetNumSubProductCompleted() == _DotCompletetionForMapTut;

    protected override void Start()
    {
        base.Start();
        StartRoutine(LeaveIfKnown());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (pIsTutorialPlaying || TutorialComplete())
            HandOver();
        pIsTutorialPlaying = false;
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        _DollhouseManager.OnTutorialRoomDragged -= TutorialRoomDragged;
        _DollhouseManager.OnTutorialRoomClicked -= TutorialRoomClicked;
        _DollhouseManager.OnTutorialItemClicked -= TutorialItemClicked;
        _DollhouseManager.OnDollhouseCameraUpdated -= OnCameraUpdated;
        DollhouseRoom.OnInventoryClicked -= OnInventoryItemClicked;
        DollhouseRoom.OnItemSwapped -= OnItemSwapped;
    }

    protected override void Update()
    {
        base.Update();
        if (pIsTutorialPlaying && Clock.Game - mStepBegan >= _Patience)
            LetGo();
    }

    public override bool IsTutorialRewarded() => mPairData?.GetStringValue(RewardKey, "") is { Length: > 0 };

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        Remember();
    }

    public override void PlayTutorial()
    {
        pIsTutorialPlaying = true;
        _DollhouseManager.OnTutorialRoomDragged += TutorialRoomDragged;
        _DollhouseManager.OnTutorialRoomClicked += TutorialRoomClicked;
        _DollhouseManager.OnTutorialItemClicked += TutorialItemClicked;
        _DollhouseManager.OnDollhouseCameraUpdated += OnCameraUpdated;
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        base.PlayTutorial();
    }

    public override void StartTutorialStep()
    {
        if (mShownStep != mCurrentTutIndex)
        {
            mShownStep = mCurrentTutIndex;
            mStepBegan = Clock.Game;
            PointSoon();
        }
        base.StartTutorialStep();
        ProcessStep(mCurrentTutIndex);
    }

    private IEnumerator LeaveIfKnown()
    {
        while (!pIsReady)
            yield return Wait.EndOfFrame;
        if (!IsTutorialRewarded() || pIsTutorialPlaying)
            yield break;
        // The program may have been closed during the praise. The village needn't lead the child here any more.
        UserState.AddTutorial(_TutIndexKeyName);
        DeleteInstance();
    }

    private void ProcessStep(int step)
    {
        switch (step)
        {
            case Greeting:
                _DollhouseManager.DollhouseInputs(false, false);
                _DollhouseManager._AddRoomUI.ShowAddRoomMenu(false);
                _DollhouseManager.BlockClicksOnRoom(true, null);
                _DollhouseAvatarNavigation.SetAvatarTutorialPos();
                _DollhouseAvatarNavigation.Pause(true);
                break;
            case EnterRoom:
                _DollhouseManager.DollhouseInputs(true, false);
                // The exit button of a room stays enabled.
                _DollhouseManager._GameHUD.pState = WidgetState.INTERACTIVE;
                if (mRoomHighlight == null && _RoomHighlight != null)
                    mRoomHighlight = _RoomHighlight.Copy(_RoomHighlightPos, Quaternion.Identity);
                _DollhouseManager.CheckTutorialRoomClick();
                break;
            case TapThing:
                _DollhouseManager.CheckTutorialItemClick();
                break;
            case PullRoom:
                if (_DragTrail != null)
                    _DragTrail.Active = true;
                _DollhouseManager.CheckTutorialRoomDrag();
                break;
            case ChooseThing when !mCheckForInventoryItemClicked:
                mCheckForInventoryItemClicked = true;
                DollhouseRoom.OnInventoryClicked += OnInventoryItemClicked;
                break;
            case PlaceThing when !mCheckForItemSwap:
                DollhouseRoom.OnInventoryClicked -= OnInventoryItemClicked;
                mCheckForItemSwap = true;
                DollhouseRoom.OnItemSwapped += OnItemSwapped;
                break;
            case Praise:
                DollhouseRoom.OnItemSwapped -= OnItemSwapped;
                Remember();
                break;
        }
    }

    protected override void ShowHint()
    {
        if (mCurrentTutIndex == EnterRoom)
            ShowHint("DoubleTapRoom", _HintDoubleTapPos);
        else if (mCurrentTutIndex == TapThing)
            ShowHint("ClickOnObject", _HintClickPos);
        else if (mCurrentTutIndex == PullRoom)
            ShowHint("DragToRoom", _HintDragPos);
        else if (mCurrentTutIndex is OpenTray or ChooseThing or PlaceThing)
            PointAtNext();
    }

    // Points to a place for the selected item, otherwise to the open tray or to the button that opens it.
    private void PointAtNext()
    {
        var eye = _DollhouseManager._Camera;
        if (
            DollhouseManager.pZoomedRoom?.Get<DollhouseRoom>() is { } room
            && room.FindTarget(eye, new Vector2(Screen.Width, Screen.Height) / 2, float.PositiveInfinity, null)
                is { } target
        )
        {
            var place = eye.WorldToScreen(target.Get<Collider>()?.WorldBox.Center ?? target.Transform.Position);
            _HintManager.ShowTap(place with { Z = 0 }, _HintClickPos.OrNull()?.Transform);
        }
        else
            ShowHint(_DollhouseManager._RoomBuilderUI._SlideOutBtn.pVisible ? "OpenBox" : "ChooseThing", _HintClickPos);
    }

    private void ShowHint(string name, SceneObject? place) =>
        _HintManager.Play(name, place == null ? null : place.Transform);

    // Saves that the child has seen everything, even if the program is closed during the praise.
    private void Remember() =>
        mPairData?.SetValueAndSave(RewardKey, _RewardTicketValue.ToString(CultureInfo.InvariantCulture));

    private void OnStoreObjectLoaded(ResourceLoadEvent loadEvent, UIStore? store)
    {
        if (store == null)
            return;
        Follow(store);
        if (store.Owner.Root.GetBelow<UINavigation>() is { } ways)
            ways.pState = WidgetState.DISABLED;
    }

    private void HandOver()
    {
        if (_DollhouseManager == null || !pIsAwaited)
            return;
        var house = _DollhouseManager;
        var guide = MapProgressionTutorialManager.pInstance!;
        house._IsMapProgressionTutPlaying = true;
        house.DollhouseInputs(false, false);
        guide._TutorialCompleteEvent += () =>
        {
            if (house == null)
                return;
            house._IsMapProgressionTutPlaying = false;
            house.DollhouseInputs(true, true);
        };
        guide.TutorialManagerAsyncMessage(Ended);
    }

    private void LetGo()
    {
        EndPlaying();
        Exit();
    }

    // Leaving the room ends the tutorial.
    private void OnCameraUpdated(bool zoomed)
    {
        if (pIsTutorialPlaying && !zoomed)
            LetGo();
    }

    private void TutorialRoomClicked()
    {
        Destroy(mRoomHighlight);
        StartNextTutorial();
    }

    private void TutorialItemClicked() => StartNextTutorial();

    private void TutorialRoomDragged()
    {
        if (_DragTrail != null)
            _DragTrail.Active = false;
        _DollhouseManager._RoomBuilderUI.pVisible = true;
        StartNextTutorial();
    }

    private void OnInventoryItemClicked(int[] categories, DollhouseRoom room)
    {
        if (!mCheckForInventoryItemClicked)
            return;
        mCheckForInventoryItemClicked = false;
        StartNextTutorial();
    }

    private void OnItemSwapped()
    {
        if (!mCheckForItemSwap)
            return;
        mCheckForItemSwap = false;
        StartNextTutorial();
    }

    protected override void EndPlaying()
    {
        base.EndPlaying();
        pIsTutorialPlaying = false;
        Destroy(mRoomHighlight);
        _DollhouseManager.DollhouseInputs(true, true);
        _DollhouseManager._AddRoomUI.ShowAddRoomMenu(!_DollhouseManager.pIsCameraZoomed);
    }
}
