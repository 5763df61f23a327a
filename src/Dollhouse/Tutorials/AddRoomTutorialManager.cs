namespace DEZidaz;

/// <summary>Shows a child how a room is bought and set up.</summary>
public class AddRoomTutorialManager : TutorialManager
{
    public DollhouseManager m_DollhouseManager;

    private static bool mIsTutorialPlaying;

    static AddRoomTutorialManager() => Stage.Resetting += () => mIsTutorialPlaying = false;

    public static bool pIsTutorialPlaying => mIsTutorialPlaying;

    public bool pIsTutCompleted => TutorialComplete() || IsTutorialRewarded();

    protected override void Start()
    {
        base.Start();
        StoreLoader.OnStoreLoaded += OnStoreObjectLoaded;
        UIStore.OnStoreClosed += OnStoreClosed;
        m_DollhouseManager.OnDollhouseRoomAdded += OnRoomAdded;
        _StepEndedEvent += OnTutStepEnded;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mIsTutorialPlaying = false;
        StoreLoader.OnStoreLoaded -= OnStoreObjectLoaded;
        UIStore.OnStoreClosed -= OnStoreClosed;
        m_DollhouseManager.OnDollhouseRoomAdded -= OnRoomAdded;
        _StepEndedEvent -= OnTutStepEnded;
    }

    public bool IsTutorialRewarded() => mPairData?.GetStringValue(_PairDataKey, "") is { Length: > 0 };

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        mPairData?.SetValueAndSave(_PairDataKey, "1");
    }

    public override void PlayTutorial()
    {
        mIsTutorialPlaying = true;
        base.PlayTutorial();
    }

    public override void StartTutorialStep()
    {
        base.StartTutorialStep();
        if (mCurrentTutIndex == 0) m_DollhouseManager.DollhouseInputs(false, true);
    }

    private void OnStoreObjectLoaded(ResourceLoadEvent loadEvent, UIStore? store)
    {
        if (!mIsTutorialPlaying || store == null) return;
        store._UIStoreCategoryMenu.pState = WidgetState.DISABLED;
        store._SyncPopup.OnPopUpSyncUIClosed += OnStorePopUpSyncUIClosed;
        store.OnStoreLoadedEvent += OnDHStoreLoaded;
    }

    private void OnDHStoreLoaded(StoreInfo store, StoreFilter? filter, string category) => TutorialManagerAsyncMessage("StoreLoaded");

    private void OnStorePopUpSyncUIClosed(bool success, List<CommonInventoryResponseItem> items) => TutorialManagerAsyncMessage("PurchaseDone");

    // Whoever leaves the shop without a room does something else.
    private void OnStoreClosed()
    {
        if (!mIsTutorialPlaying || DollhouseManager.pAddingRoom) return;
        EndPlaying();
        Exit();
    }

    private void OnRoomAdded(SceneObject room)
    {
        if (mIsTutorialPlaying) StartNextTutorial();
    }

    private void OnTutStepEnded(int index, string name, bool hasQuit)
    {
        if (index >= _TutSteps.Length - 1) EndPlaying();
    }

    private void EndPlaying()
    {
        mIsTutorialPlaying = false;
        m_DollhouseManager.DollhouseInputs(true, true);
        if (m_DollhouseManager._UINavigation != null) m_DollhouseManager._UINavigation.pState = WidgetState.INTERACTIVE;
        m_DollhouseManager._AddRoomUI._CancelBtn.pState = WidgetState.INTERACTIVE;
    }
}
