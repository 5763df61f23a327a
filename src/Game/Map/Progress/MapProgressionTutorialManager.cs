namespace DEZidaz;

using System.Collections;
using System.Globalization;
using DEZidaz.Cutscene;

/// <summary>
/// Goes along with a child over its first lessons, and into the shop and other places. Its list of steps is cut into parts: each belongs
/// to a dot of the map and to a scene.
/// </summary>
public class MapProgressionTutorialManager : TutorialManager
{
    private const string CategoryKey = "StoreItemSelectedCategory";
    private const string FlashStep = "Flash Selected Category";

    /// <summary>The dots after which a part is stored, and after which all ends.</summary>
    private const int StoreDot = 2;
    private const int LastDot = 4;

    /// <summary>Seconds in which a land's opening film begins.</summary>
    private const float FilmDelay = .5f;

    /// <summary>Seconds; without its record a child goes on without help.</summary>
    private const float LongestWait = 5;

    /// <summary>From the shop's purse to where another one is out of sight.</summary>
    private const float BelowScreen = 140;

    private StepInfo[] m_StepInfo;
    private List<string> m_IncludeScenes;

    /// <summary>Coins for the first purchase.</summary>
    private int m_RewardTicketCount = 20;
    private string m_DotName = "Dot";

    private readonly List<ObjectClickable> mLocked = [];
    private StepInfo? mCurrentStepInfo;
    private UIStore? mUIStore;
    private Dot? mClosedDot;
    private bool mIsPartRunning;
    private bool mIsTutorialSetupDone;

    static MapProgressionTutorialManager() => Stage.Resetting += () => pInstance = null;

    [Living]
    public static MapProgressionTutorialManager? pInstance { get; private set; }

    private static int CompletedDots => Map.pCurrentMap?.GetNumSubProductCompleted() ?? -1;

    /// <summary>The map waits for it.</summary>
    public static bool IsSetupDone() =>
        pInstance == null || pInstance.mIsTutorialSetupDone || !pInstance.Includes(ResourceManager.pCurrentLevel);

    /// <summary>Something is explained on the map, or will be in a moment: what else there is to tell waits.</summary>
    public static bool pIsExplaining =>
        !IsSetupDone()
        || pInstance is { mIsPartRunning: true, mTutorialStepHandler: not TutorialStepHandlerAsync } guide
            && guide.Includes(ResourceManager.pCurrentLevel);

    public static bool IsDotTutorialInprogress(int dotCount) =>
        pInstance != null
        && Array.Find(pInstance.m_StepInfo, step => step.m_DotIndex == dotCount)
            is { pIsRunning: true, pIsCompleted: false };

    /// <summary>The child was told of a place: what is said of it goes on there.</summary>
    public static bool IsWaitingFor(string message) =>
        pInstance?.mTutorialStepHandler is TutorialStepHandlerAsync waiting
        && waiting.pTutStep._StepDetails._AsyncMessageString == message
        && !ResourceManager.pLevelLoading;

    /// <summary>-1 while none runs.</summary>
    public static int GetActiveTutorialDotIndex() =>
        pInstance == null ? -1 : (pInstance.mCurrentStepInfo?.m_DotIndex ?? 0) - 1;

    protected override void OnCreate()
    {
        if (Utilities.GivesWay(this, pInstance))
            return;
        pInstance = this;
        Owner.Keep();
        base.OnCreate();
    }

    protected override void Start()
    {
        base.Start();
        _StepStartedEvent += OnStepStarted;
        _StepEndedEvent += OnStepEnded;
        UIStore.OnStoreOpen += OnStoreOpen;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Unlock();
        UIStore.OnStoreOpen -= OnStoreOpen;
        if (ReferenceEquals(pInstance, this))
            pInstance = null;
    }

    /// <summary>Its own scene is the first of which it hears.</summary>
    protected override void OnSceneLoaded(string name, bool added)
    {
        base.OnSceneLoaded(name, added);
        mIsTutorialSetupDone = false;
        mLocked.Clear();
        mClosedDot = null;
        if (mIsPartRunning && mTutorialStepHandler is not TutorialStepHandlerAsync)
            Interrupt();
        if (name == GameConfig.GetKeyData("LoginScene"))
            Destroy(Owner);
        else if (Includes(name) && Owner.Active)
            StartRoutine(Setup());
    }

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        if (mCurrentStepInfo is { m_DotIndex: StoreDot } && mUIStore != null && mUIStore._TxtCoinsTotal != null)
            mUIStore._TxtCoinsTotal.pText = (Money.pGameCurrency + m_RewardTicketCount).ToString(
                CultureInfo.InvariantCulture
            );
    }

    /// <summary>A place that the child leaves in the middle isn't known yet.</summary>
    public override void TutorialManagerAsyncMessage(string message)
    {
        if (IsWaitingFor(message))
            base.TutorialManagerAsyncMessage(message);
    }

    /// <summary>The child has bought something in the shop: the first time it gets some coins back.</summary>
    public void OnBuyButtonClicked(int quantity, bool showBuyPopup)
    {
        if (mPairData == null || mUIStore == null || mUIStore.pSelectedCategory is not { } category)
            return;
        var isFirst = !mPairData.KeyExists(CategoryKey);
        mPairData.SetValueAndSave(CategoryKey, category._Name);
        if (!isFirst)
            return;
        Money.AddMoney(m_RewardTicketCount, true);
        ShowGift(mUIStore, m_RewardTicketCount);
    }

    private void OnStoreOpen(UIStore store)
    {
        mUIStore = store;
        store._SyncPopup.OnPopUpSyncUIClosed += (success, _) =>
        {
            if (success && this != null)
                OnBuyButtonClicked(1, false);
        };
    }

    /// <summary>The coins fly from what was bought into a purse that lies upon the shop's own.</summary>
    private static void ShowGift(UIStore store, int coins)
    {
        if (store._TxtCoinsTotal == null || Library.Load<Template>("PfUITickets") is not { } template)
            return;
        var gift = template.Copy(store.Owner);
        var place = gift.Rect!;
        place.AnchorMin = Vector2.Zero;
        place.AnchorMax = Vector2.One;
        place.SizeDelta = Vector2.Zero;
        var tickets = gift.Get<UITickets>()!;
        store.AddUI(tickets);
        var shown = tickets.m_OnScreenAnchorPosition;
        shown.Position += MiddleOf(store._TxtCoinsTotal.pRectTransform!) - MiddleOf(shown);
        tickets.m_OffScreenAnchorPosition.Position = shown.Position - new Vector3(0, BelowScreen, 0);
        tickets.ResetPosition();
        tickets.AddCoins(coins, UITickets.GetScreenPosition(store._SyncPopup._Item));
    }

    private static Vector3 MiddleOf(RectTransform place) => place.ToWorld(new Vector3(place.Rect.Center, 0));

    private bool Includes(string scene) => m_IncludeScenes.Contains(scene);

    private IEnumerator Setup()
    {
        yield return null;
        while (ResourceManager.pLevelLoadingScreen || !HasDots())
            yield return null;
        for (var waited = 0f; !pIsReady && waited < LongestWait; waited += Clock.Delta)
            yield return null;
        if (!pIsReady)
        {
            mIsTutorialSetupDone = true;
            yield break;
        }
        // After these lessons a child needs no guide, whether it has seen its house or not.
        if (CompletedDots > LastDot)
        {
            Exit();
            yield break;
        }
        yield return Wait.Seconds(FilmDelay);
        while (Stage.FindFirst<CutsceneManager>() is { pIsCutSceneActive: true } || Speech.pIsSpeaking)
            yield return null;
        if (
            Array.Find(m_StepInfo, step =>
                step.m_DotIndex == CompletedDots
                && step is { pIsRunning: false, pIsCompleted: false }
                && IsToldHere(step)
            ) is
            { } next
        )
            Begin(next);
        if (mCurrentStepInfo?.pSubStep is { } part && part.m_Scene == ResourceManager.pCurrentLevel)
            TutorialManagerAsyncMessage("OnSceneLoaded_" + part.m_Scene);
        mIsTutorialSetupDone = true;
    }

    /// <summary>In the wardrobe only who has bought something to wear is told anything.</summary>
    private bool IsToldHere(StepInfo step) =>
        NextPart(step) is { } part
        && part.m_Scene == ResourceManager.pCurrentLevel
        && (_TutSteps[part.m_StartIndex]._Name != FlashStep || FindNewThing() != null);

    private static SubStepInfo? NextPart(StepInfo step) =>
        Array.Find(step.m_SubStepsInfo, part => !part.pIsCompleted) ?? step.m_SubStepsInfo.FirstOrDefault();

    private static bool HasDots() =>
        Stage.FindFirst<Map>() is not { } map || map.Get<ObjectStatus>() is not { pIsReady: false };

    /// <summary>The child went elsewhere in the middle: this part begins anew when it comes back.</summary>
    private void Interrupt()
    {
        PauseTutorial();
        mTutorialStepHandler = null;
        mCurrentStepInfo!.pIsRunning = mIsPartRunning = false;
    }

    private void Begin(StepInfo step)
    {
        mCurrentStepInfo = step;
        step.pSubStep = NextPart(step);
        step.pIsRunning = mIsPartRunning = true;
        mCurrentTutIndex = step.pSubStep?.m_StartIndex ?? 0;
        // A dot for which the step waits has to answer to a tap.
        var next = m_DotName + (step.m_DotIndex + 1);
        var isAwaited = pCurrentStep?._StepDetails._WaitForClickableObject.Contains(next) == true;
        if (
            !isAwaited
            && Stage.FindFirst<Map>() != null
            && Stage.Find(next) is { } found
            && found.Get<Dot>() is { } dot
        )
        {
            mClosedDot = dot;
            dot.pIsTutorialRunning = true;
            dot.ActivateStateObject(Dot.State.INCOMPLETE);
        }
        PlayTutorial();
    }

    /// <summary>Only what the step waits for can be tapped, until it ends.</summary>
    private void OnStepStarted(int stepIdx, string stepName)
    {
        if (stepName == FlashStep)
        {
            FlashCategory(true);
            return;
        }
        if (mTutorialStepHandler is TutorialStepHandlerAsync && mCurrentStepInfo?.pSubStep is { } told)
        {
            // The child may go elsewhere, and the map says this only once.
            told.pIsCompleted = true;
            Unlock();
        }
        if (stepIdx != mCurrentStepInfo?.pSubStep?.m_StartIndex)
            return;
        var awaited = pCurrentStep!._StepDetails._WaitForClickableObject;
        foreach (var clickable in Stage.FindAll<ObjectClickable>())
        {
            if (!clickable._Active || awaited.Contains(clickable.Name))
                continue;
            clickable._Active = false;
            if (clickable is Dot dot)
                dot.pIsTutorialRunning = true;
            mLocked.Add(clickable);
        }
    }

    private void OnStepEnded(int stepIdx, string stepName, bool tutQuit)
    {
        if (mCurrentStepInfo is not { pSubStep: { } part } || stepIdx != part.m_EndIndex)
            return;
        mIsPartRunning = false;
        if (stepName == FlashStep)
            FlashCategory(false);
        // Away from the map, the dot opens when the child comes back.
        if (mCurrentStepInfo.m_DotIndex == LastDot && Stage.FindFirst<Map>() == null)
            Dot._DelayedActivationIndex = LastDot;
        if (mCurrentStepInfo.m_DotIndex == StoreDot)
            mCurrentStepInfo.pIsCompleted = true;
        // Behind the last step the tutorial ends by itself; before it, the next part waits for its dot.
        if (mCurrentStepInfo.m_DotIndex == LastDot)
            mCurrentTutIndex = _TutSteps.Length - 1;
        else
            PauseTutorial();
        // Unlocked last: a pause ends all voices, and the stone that opens now has one.
        Unlock();
    }

    /// <summary>Shows in the wardrobe where the new thing hangs.</summary>
    private void FlashCategory(bool isShown)
    {
        if (FindNewThing() is not { } category)
            return;
        category.pState = WidgetState.INTERACTIVE;
        if (category.FindWidget("Flash") is not { } flash || flash.pAnim2D == null)
            return;
        flash.pVisible = isShown;
        if (isShown)
            flash.pAnim2D.Play("Flash");
    }

    /// <summary>The wardrobe's button for what was bought last.</summary>
    private UIWidget? FindNewThing() =>
        mPairData?.GetStringValue(CategoryKey, null) is { } bought
        && Stage.FindFirst<UIAvatarCustomization>() is { } wardrobe
            ? wardrobe._PartCategoriesMenu.FindWidget(bought)
            : null;

    private void Unlock()
    {
        foreach (var clickable in mLocked)
        {
            if (clickable == null)
                continue;
            clickable._Active = true;
            if (clickable is Dot dot)
                dot.pIsTutorialRunning = false;
        }
        mLocked.Clear();
        if (mClosedDot != null)
        {
            mClosedDot.pIsTutorialRunning = false;
            mClosedDot.PlayActivatedDotAnim(mClosedDot.pIndex);
        }
        mClosedDot = null;
    }

    /// <summary>What belongs to a dot.</summary>
    [SceneRecord]
    public class StepInfo
    {
        /// <summary>How many lessons of the map are completed when it begins.</summary>
        public int m_DotIndex;
        public SubStepInfo[] m_SubStepsInfo = [];

        public int pDotIndex => m_DotIndex;

        public SubStepInfo[] pSubStepInfo => m_SubStepsInfo;

        public bool pIsRunning { get; set; }

        /// <summary>The part that was chosen when the step began.</summary>
        public SubStepInfo? pSubStep { get; set; }

        public string? pStepName => pSubStep?.m_Name;

        public int pStepStartIndex => pSubStep?.m_StartIndex ?? 0;

        public int pStepEndIndex => pSubStep?.m_EndIndex ?? 0;

        public string? pScene => pSubStep?.m_Scene;

        /// <summary>Stored for the part that was chosen; the last part stands for the whole step.</summary>
        public bool pIsCompleted
        {
            get =>
                pInstance?.mPairData?.GetBoolValue("Dot_" + m_DotIndex, false) == true
                || m_SubStepsInfo is [.., { pIsCompleted: true }];
            set
            {
                if (pSubStep != null)
                    pSubStep.pIsCompleted = value;
                pIsRunning = value;
            }
        }
    }

    /// <summary>Its part in one scene: some steps of the tutorial's list.</summary>
    [SceneRecord]
    public class SubStepInfo
    {
        /// <summary>Also its key in the child's store.</summary>
        public string m_Name = "";
        public int m_StartIndex;
        public int m_EndIndex;
        public string m_Scene = "";

        public string pName => m_Name;

        public int pStartIndex => m_StartIndex;

        public int pEndIndex => m_EndIndex;

        public string pScene => m_Scene;

        public bool pIsCompleted
        {
            get => pInstance?.mPairData?.GetBoolValue(m_Name, false) == true;
            set => pInstance?.mPairData?.SetValueAndSave(m_Name, value.ToString());
        }
    }
}
