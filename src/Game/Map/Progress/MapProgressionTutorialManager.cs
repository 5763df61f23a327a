namespace DEZidaz;

using System.Collections;
using System.Globalization;

/// <summary>
/// Goes along with a child over its first lessons, and into the shop and other places. Its list of steps is cut into parts: each belongs
/// to a dot of the map and to a scene.
/// </summary>
public class MapProgressionTutorialManager : TutorialManager
{
    private const string CategoryKey = "StoreItemSelectedCategory";

    /// <summary>The dots after which a part is stored, and after which all ends.</summary>
    private const int StoreDot = 2, LastDot = 4;

    private StepInfo[] m_StepInfo;
    private List<string> m_IncludeScenes;

    /// <summary>Coins for the first purchase.</summary>
    private int m_RewardTicketCount = 20;
    private string m_DotName = "Dot";

    private readonly List<ObjectClickable> mLocked = [];
    private StepInfo? mCurrentStepInfo;
    private UIStore? mUIStore;
    private bool mIsStoreTicketAwarded;
    private bool mIsTutorialSetupDone;

    static MapProgressionTutorialManager() => Stage.Resetting += () => pInstance = null;

    [Living]
    public static MapProgressionTutorialManager? pInstance { get; private set; }

    private static int CompletedDots => Map.pCurrentMap?.GetNumSubProductCompleted() ?? -1;

    /// <summary>The map waits for it.</summary>
    public static bool IsSetupDone() => pInstance == null || pInstance.mIsTutorialSetupDone || !pInstance.Includes(ResourceManager.pCurrentLevel);

    public static bool IsDotTutorialInprogress(int dotCount) =>
        pInstance != null && Array.Find(pInstance.m_StepInfo, step => step.m_DotIndex == dotCount) is { pIsRunning: true } step && !pInstance.IsCompleted(step);

    /// <summary>-1 while none runs.</summary>
    public static int GetActiveTutorialDotIndex() => pInstance == null ? -1 : (pInstance.mCurrentStepInfo?.m_DotIndex ?? 0) - 1;

    protected override void OnCreate()
    {
        if (pInstance != null)
        {
            Destroy(Owner);
            return;
        }
        pInstance = this;
        Owner.Keep();
        base.OnCreate();
        if (Includes(ResourceManager.pCurrentLevel)) StartRoutine(Setup());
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
        if (ReferenceEquals(pInstance, this)) pInstance = null;
    }

    protected override void OnSceneLoaded(string name, bool added)
    {
        base.OnSceneLoaded(name, added);
        mIsTutorialSetupDone = false;
        mLocked.Clear();
        if (name == GameConfig.GetKeyData("LoginScene")) Destroy(Owner);
        else if (Includes(name)) StartRoutine(Setup());
    }

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        if (mCurrentStepInfo is { m_DotIndex: StoreDot } && mUIStore != null && mUIStore._TxtCoinsTotal != null)
            mUIStore._TxtCoinsTotal.pText = (Money.pGameCurrency + m_RewardTicketCount).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>The child buys something in the shop: the first time it gets some coins back.</summary>
    public void OnBuyButtonClicked(int quantity, bool showBuyPopup)
    {
        if (mUIStore != null && mUIStore.pSelectedCategory is { } category) mPairData?.SetValueAndSave(CategoryKey, category._Name);
        if (mIsStoreTicketAwarded) return;
        mIsStoreTicketAwarded = true;
        Money.AddMoney(m_RewardTicketCount, true);
    }

    private void OnStoreOpen(UIStore store)
    {
        mUIStore = store;
        store._UIStorePreview.OnBuyButtonClicked += OnBuyButtonClicked;
    }

    private bool Includes(string scene) => m_IncludeScenes.Contains(scene);

    private IEnumerator Setup()
    {
        yield return null;
        while (ResourceManager.pLevelLoadingScreen || !pIsReady) yield return null;
        if (Array.Find(m_StepInfo, step => step.m_DotIndex == CompletedDots && !step.pIsRunning && !IsCompleted(step)) is { } next) Begin(next);
        if (mCurrentStepInfo?.pSubStep is { } part && part.m_Scene == ResourceManager.pCurrentLevel) TutorialManagerAsyncMessage("OnSceneLoaded_" + part.m_Scene);
        mIsTutorialSetupDone = true;
    }

    private void Begin(StepInfo step)
    {
        mCurrentStepInfo = step;
        step.pSubStep = Array.Find(step.m_SubStepsInfo, part => !IsCompleted(part)) ?? step.m_SubStepsInfo.FirstOrDefault();
        step.pIsRunning = true;
        mCurrentTutIndex = step.pSubStep?.m_StartIndex ?? 0;
        if (Stage.FindFirst<Map>() != null && Stage.Find(m_DotName + (step.m_DotIndex + 1)) is { } found && found.Get<Dot>() is { } dot)
            dot.ActivateStateObject(Dot.State.INCOMPLETE);
        PlayTutorial();
    }

    private bool IsCompleted(SubStepInfo part) => mPairData?.GetBoolValue(part.m_Name, false) == true;

    private bool IsCompleted(StepInfo step) =>
        mPairData?.GetBoolValue("Dot_" + step.m_DotIndex, false) == true || step.m_SubStepsInfo.Length > 0 && IsCompleted(step.m_SubStepsInfo[^1]);

    /// <summary>Only what the step waits for can be tapped, until it ends.</summary>
    private void OnStepStarted(int stepIdx, string stepName)
    {
        if (stepName == "Flash Selected Category")
        {
            FlashCategory();
            return;
        }
        if (stepIdx != mCurrentStepInfo?.pSubStep?.m_StartIndex) return;
        var awaited = pCurrentStep!._StepDetails._WaitForClickableObject;
        foreach (var clickable in Stage.FindAll<ObjectClickable>())
        {
            if (!clickable._Active || awaited.Contains(clickable.Name)) continue;
            clickable._Active = false;
            if (clickable is Dot dot) dot.pIsTutorialRunning = true;
            mLocked.Add(clickable);
        }
    }

    private void OnStepEnded(int stepIdx, string stepName, bool tutQuit)
    {
        if (mCurrentStepInfo is not { pSubStep: { } part } || stepIdx != part.m_EndIndex) return;
        Unlock();
        if (mCurrentStepInfo.m_DotIndex == StoreDot) mPairData?.SetValueAndSave(part.m_Name, bool.TrueString);
        if (mCurrentStepInfo.m_DotIndex != LastDot) return;
        Dot._DelayedActivationIndex = LastDot;
        Exit();
    }

    /// <summary>Shows in the wardrobe where the new thing hangs.</summary>
    private void FlashCategory()
    {
        if (Stage.FindFirst<UIAvatarCustomization>() is not { } wardrobe) return;
        if (wardrobe._PartCategoriesMenu.FindWidget(mPairData?.GetStringValue(CategoryKey, null) ?? "Eyes") is not { } category) return;
        category.pState = WidgetState.INTERACTIVE;
        if (category.FindWidget("Flash") is not { } flash || flash.pAnim2D == null) return;
        flash.pVisible = true;
        flash.pAnim2D.Play("Flash");
    }

    private void Unlock()
    {
        foreach (var clickable in mLocked)
        {
            if (clickable == null) continue;
            clickable._Active = true;
            if (clickable is Dot dot) dot.pIsTutorialRunning = false;
        }
        mLocked.Clear();
    }

    /// <summary>What belongs to a dot.</summary>
    [SceneRecord]
    public class StepInfo
    {
        /// <summary>How many lessons of the map are completed when it begins.</summary>
        public int m_DotIndex;
        public SubStepInfo[] m_SubStepsInfo = [];

        public bool pIsRunning { get; set; }

        public SubStepInfo? pSubStep { get; set; }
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
    }
}
