namespace DEZidaz;

using System.Collections;
using System.Globalization;
using DEZidaz.Cutscene;

/// <summary>
/// Tutorial that accompanies a child through its first lessons, and into the shop and other places. Its steps are grouped into parts, each
/// of which belongs to a dot on the map and to a scene.
/// </summary>
public class MapProgressionTutorialManager : TutorialManager
{
    private const string CategoryKey = "StoreItemSelectedCategory";
    private const string FlashStep = "Flash Selected Category";

    /// <summary>Number of completed lessons after which the coins and the shop are explained.</summary>
    private const int StoreDot = 2;

    /// <summary>Number of completed lessons after which the last part of the tutorial is shown.</summary>
    private const int LastDot = 4;

    /// <summary>Time in which the opening film of a land starts, in seconds.</summary>
    private const float FilmDelay = .5f;

    /// <summary>
    /// Longest wait for the child's progress, in seconds. If that can't be loaded, the child continues without the tutorial.
    /// </summary>
    private const float LongestWait = 5;

    /// <summary>Distance from the shop's purse to a place below the screen, where the gift's purse is hidden.</summary>
    private const float BelowScreen = 140;

    private StepInfo[] m_StepInfo;
    private List<string> m_IncludeScenes;

    /// <summary>Coins that the child gets back from its first purchase.</summary>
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

    /// <summary>True once the tutorial is ready in this scene, or if there is none. The map waits for it.</summary>
    public static bool IsSetupDone() =>
        pInstance == null || pInstance.mIsTutorialSetupDone || !pInstance.Includes(ResourceManager.pCurrentLevel);

    /// <summary>True while something is being explained on the map, or will be in a moment. Other messages wait for that.</summary>
    public static bool pIsExplaining =>
        !IsSetupDone()
        || pInstance is { mIsPartRunning: true, mTutorialStepHandler: not TutorialStepHandlerAsync } guide
            && guide.Includes(ResourceManager.pCurrentLevel);

    public static bool IsDotTutorialInprogress(int dotCount) =>
        pInstance != null
        && Array.Find(pInstance.m_StepInfo, step => step.m_DotIndex == dotCount)
            is { pIsRunning: true, pIsCompleted: false };

    /// <summary>True if the child has been told about a place, and the tutorial continues there.</summary>
    public static bool IsWaitingFor(string message) =>
        pInstance?.mTutorialStepHandler is TutorialStepHandlerAsync waiting
        && waiting.pTutStep._StepDetails._AsyncMessageString == message
        && !ResourceManager.pLevelLoading;

    /// <summary>Returns the index of the dot to which the current part belongs, or -1.</summary>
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

    /// <summary>Called for each scene, first for the one that contains the tutorial.</summary>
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

    /// <summary>Ignores a message that is sent while the child leaves a place: it hasn't got to know that yet.</summary>
    public override void TutorialManagerAsyncMessage(string message)
    {
        if (IsWaitingFor(message))
            base.TutorialManagerAsyncMessage(message);
    }

    /// <summary>Called when the child has bought something. It gets some coins back for the first purchase.</summary>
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

    /// <summary>Shows how the coins fly from the purchase into a purse, which covers the shop's own.</summary>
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
        // After these lessons, a child needs no tutorial, whether it has visited its house or not.
        if (CompletedDots > LastDot)
        {
            Exit();
            yield break;
        }
        yield return Wait.Seconds(FilmDelay);
        while (
            Stage.FindFirst<CutsceneManager>() is { pIsCutSceneActive: true }
            || Speech.pIsSpeaking
            // A pet may be asking something.
            || UI._GlobalExclusiveUI is UIGenericDB
        )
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

    /// <summary>
    /// True if a step can be explained in this scene. The one for the wardrobe requires that the child has bought something to wear, and a
    /// place that the child has found by itself isn't announced.
    /// </summary>
    private bool IsToldHere(StepInfo step) =>
        NextPart(step) is { } part
        && part.m_Scene == ResourceManager.pCurrentLevel
        && !UserState.TutorialComplete(part.m_Tutorial)
        && (_TutSteps[part.m_StartIndex]._Name != FlashStep || FindNewThing() != null);

    private static SubStepInfo? NextPart(StepInfo step) =>
        Array.Find(step.m_SubStepsInfo, part => !part.pIsCompleted) ?? step.m_SubStepsInfo.FirstOrDefault();

    private static bool HasDots() =>
        Stage.FindFirst<Map>() is not { } map || map.Get<ObjectStatus>() is not { pIsReady: false };

    /// <summary>Called when the child has left in the middle of a part. It starts again when the child returns.</summary>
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
        // A dot for which the step waits has to react to clicks.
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

    /// <summary>Locks everything that can be clicked, except for what the step waits for, until it ends.</summary>
    private void OnStepStarted(int stepIdx, string stepName)
    {
        if (stepName == FlashStep)
        {
            FlashCategory(true);
            return;
        }
        if (mTutorialStepHandler is TutorialStepHandlerAsync && mCurrentStepInfo?.pSubStep is { } told)
        {
            // Saved now, since the child may go elsewhere, and the map announces the place only once.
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
        // Away from the map, the dot is unlocked when the child returns.
        if (mCurrentStepInfo.m_DotIndex == LastDot && Stage.FindFirst<Map>() == null)
            Dot._DelayedActivationIndex = LastDot;
        if (mCurrentStepInfo.m_DotIndex == StoreDot)
            mCurrentStepInfo.pIsCompleted = true;
        // After its last step, the tutorial ends by itself; before that, the next part waits for its dot.
        if (mCurrentStepInfo.m_DotIndex == LastDot)
            mCurrentTutIndex = _TutSteps.Length - 1;
        else
            PauseTutorial();
        // Unlocked last, since a pause stops all voice-overs, and the dot that opens now has one.
        Unlock();
    }

    /// <summary>Highlights the category of the new item in the wardrobe.</summary>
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

    /// <summary>Returns the wardrobe's button for the category of the last purchase, or null.</summary>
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

    /// <summary>Parts of the tutorial that belong to one dot.</summary>
    [SceneRecord]
    public class StepInfo
    {
        /// <summary>Number of completed lessons on the map at which they start.</summary>
        public int m_DotIndex;
        public SubStepInfo[] m_SubStepsInfo = [];

        public int pDotIndex => m_DotIndex;

        public SubStepInfo[] pSubStepInfo => m_SubStepsInfo;

        public bool pIsRunning { get; set; }

        /// <summary>Part that was selected at the start.</summary>
        public SubStepInfo? pSubStep { get; set; }

        public string? pStepName => pSubStep?.m_Name;

        public int pStepStartIndex => pSubStep?.m_StartIndex ?? 0;

        public int pStepEndIndex => pSubStep?.m_EndIndex ?? 0;

        public string? pScene => pSubStep?.m_Scene;

        /// <summary>Setting it saves the selected part. The last part stands for all of them.</summary>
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

    /// <summary>Part of the tutorial: a range of its steps, in one scene.</summary>
    [SceneRecord]
    public class SubStepInfo
    {
        /// <summary>Name of the part, which is also its key in the child's pair data.</summary>
        public string m_Name = "";
        public int m_StartIndex;
        public int m_EndIndex;
        public string m_Scene = "";

        /// <summary>Tutorial that the first visit to the announced place completes.</summary>
        public string m_Tutorial = "";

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
