namespace DEZidaz;

using System.Collections;

/// <summary>Tutorial that shows the child how to buy a room and add it to the house.</summary>
public class AddRoomTutorialManager : HouseTutorial
{
    private const int ChooseRoom = 0;
    private const int ChoosePlace = 2;

    /// <summary>Time for which the child can't enter its rooms if it doesn't follow the first step, in seconds.</summary>
    private const float Timeout = 12;

    /// <summary>Time until a new room has landed and the voice-over of its achievement has begun, in seconds.</summary>
    private const float Landing = 1;

    /// <summary>Height above the floor at which the guide hand points to a marker.</summary>
    private const float SignHeight = 1.9f;

    public DollhouseManager m_DollhouseManager;

    /// <summary>Parent of the guide hand.</summary>
    public SceneObject _HintPos;

    /// <summary>Voice-over that suggests building another room. It plays to its end even if the child opens the shop.</summary>
    public SoundClip _InviteVO;

    private double mBegan;

    static AddRoomTutorialManager() => Stage.Resetting += () => pIsTutorialPlaying = false;

    public static bool pIsTutorialPlaying { get; private set; }

    protected override void Start()
    {
        base.Start();
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        UIStore.OnStoreClosed += OnStoreClosed;
        m_DollhouseManager.OnDollhouseRoomAdded += OnRoomAdded;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        pIsTutorialPlaying = false;
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        UIStore.OnStoreClosed -= OnStoreClosed;
        m_DollhouseManager.OnDollhouseRoomAdded -= OnRoomAdded;
    }

    protected override void Update()
    {
        base.Update();
        if (
            pIsTutorialPlaying
            && mCurrentTutIndex == ChooseRoom
            && Clock.Game - mBegan > Timeout
            && UI._GlobalExclusiveUI == null
        )
            Leave();
    }

    public override bool IsTutorialRewarded() => mPairData?.GetStringValue(_PairDataKey, "") is { Length: > 0 };

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        mPairData?.SetValueAndSave(_PairDataKey, "1");
    }

    public override void PlayTutorial()
    {
        pIsTutorialPlaying = true;
        mBegan = Clock.Game;
        base.PlayTutorial();
    }

    public override void StartTutorialStep()
    {
        base.StartTutorialStep();
        if (mCurrentTutIndex == ChooseRoom)
        {
            m_DollhouseManager.DollhouseInputs(false, true);
            StartRoutine(Invite());
        }
        PointSoon();
    }

    private IEnumerator Invite()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        Speech.Say(_InviteVO);
    }

    private void OnStoreObjectLoaded(ResourceLoadEvent loadEvent, UIStore? store)
    {
        if (pIsTutorialPlaying && store != null)
            Follow(store);
    }

    // A room from the inventory counts as much as a bought one. Leaving the shop without a room ends the tutorial.
    private void OnStoreClosed()
    {
        if (!pIsTutorialPlaying)
            return;
        if (DollhouseManager.pAddingRoom)
            TutorialManagerAsyncMessage("PurchaseDone");
        else
            Leave();
    }

    private void OnRoomAdded(SceneObject room)
    {
        if (pIsTutorialPlaying)
            StartRoutine(PraiseRoom());
    }

    private IEnumerator PraiseRoom()
    {
        _HintManager.Stop();
        // The child has completed the step, so it isn't repeated while other voice-overs play.
        WaitAnew();
        yield return Wait.Seconds(Landing);
        while (Speech.pIsSpeaking)
            yield return null;
        StartNextTutorial();
    }

    protected override void ShowHint()
    {
        if (mCurrentTutIndex == ChooseRoom)
        {
            _HintManager.Play("AddRoom", _HintPos.Transform);
        }
        else if (mCurrentTutIndex == ChoosePlace && m_DollhouseManager.pRoomSlots is [var slot, ..])
        {
            var place = m_DollhouseManager._Camera.WorldToScreen(
                slot.Transform.Position + new Vector3(0, SignHeight, 0)
            );
            _HintManager.ShowTap(place with { Z = 0 }, _HintPos.Transform);
        }
    }

    private void Leave()
    {
        EndPlaying();
        Exit();
    }

    protected override void EndPlaying()
    {
        base.EndPlaying();
        pIsTutorialPlaying = false;
        m_DollhouseManager.DollhouseInputs(true, true);
        if (m_DollhouseManager._UINavigation != null)
            m_DollhouseManager._UINavigation.pState = WidgetState.INTERACTIVE;
        m_DollhouseManager._AddRoomUI._CancelBtn.pState = WidgetState.INTERACTIVE;
    }
}
