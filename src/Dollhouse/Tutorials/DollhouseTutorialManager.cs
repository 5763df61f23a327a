namespace DEZidaz;

using System.Collections;
using System.Globalization;
using ZVQMiniGames;

/// <summary>Shows a child on its first visit how to come into a room, what a tap does there, and how to change something.</summary>
public class DollhouseTutorialManager : TutorialManager
{
    private const string RewardKey = "DollhouseTutorialKey";

    public DollhouseManager _DollhouseManager;
    public HintManager _HintManager;

    /// <summary>Where the hand shows what to do.</summary>
    public SceneObject? _HintDoubleTapPos, _HintClickPos, _HintDragPos;
    public SceneObject? _DragTrail;
    public SceneObject? _RoomHighlight;
    public Vector3 _RoomHighlightPos;
    public int _RewardTicketValue;

    protected SceneObject? mRoomHighlight;
    protected bool mCheckForInventoryItemClicked, mCheckForItemSwap;

    static DollhouseTutorialManager() => Stage.Resetting += () => mIsTutorialPlaying = false;

    private static bool mIsTutorialPlaying;

    public static bool pIsTutorialPlaying => mIsTutorialPlaying;

    public bool pIsTutCompleted => TutorialComplete() || IsTutorialRewarded();

    protected override void Start()
    {
        base.Start();
        StartRoutine(LeaveIfKnown());
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        mIsTutorialPlaying = false;
        _DollhouseManager.OnTutorialRoomDragged -= TutorialRoomDragged;
        _DollhouseManager.OnTutorialRoomClicked -= TutorialRoomClicked;
        _DollhouseManager.OnTutorialItemClicked -= TutorialItemClicked;
        DollhouseRoom.OnInventoryClicked -= OnInventoryItemClicked;
        DollhouseRoom.OnItemSwapped -= OnItemSwapped;
        _StepEndedEvent -= OnTutStepEnded;
    }

    public bool IsTutorialRewarded() => mPairData?.GetStringValue(RewardKey, "") is { Length: > 0 };

    public override void OnNextButtonClicked()
    {
        base.OnNextButtonClicked();
        mPairData?.SetValueAndSave(RewardKey, _RewardTicketValue.ToString(CultureInfo.InvariantCulture));
    }

    public override void PlayTutorial()
    {
        mIsTutorialPlaying = true;
        _DollhouseManager.OnTutorialRoomDragged += TutorialRoomDragged;
        _DollhouseManager.OnTutorialRoomClicked += TutorialRoomClicked;
        _DollhouseManager.OnTutorialItemClicked += TutorialItemClicked;
        _StepEndedEvent += OnTutStepEnded;
        base.PlayTutorial();
    }

    public override void StartTutorialStep()
    {
        base.StartTutorialStep();
        ProcessStep(mCurrentTutIndex);
    }

    private IEnumerator LeaveIfKnown()
    {
        while (!pIsReady) yield return Wait.EndOfFrame;
        if (IsTutorialRewarded() && !mIsTutorialPlaying) DeleteInstance();
    }

    private void ProcessStep(int step)
    {
    }

    private void TutorialRoomClicked()
    {
        _HintManager.Stop();
        Destroy(mRoomHighlight);
        StartNextTutorial();
    }

    private void TutorialItemClicked()
    {
        _HintManager.Stop();
        StartNextTutorial();
    }

    private void TutorialRoomDragged()
    {
        _HintManager.Stop();
        if (_DragTrail != null) _DragTrail.Active = false;
        _DollhouseManager._RoomBuilderUI.pVisible = true;
        StartNextTutorial();
    }

    private void OnInventoryItemClicked(int[] categories, DollhouseRoom room)
    {
        if (!mCheckForInventoryItemClicked) return;
        mCheckForInventoryItemClicked = false;
        StartNextTutorial();
    }

    private void OnItemSwapped()
    {
        if (!mCheckForItemSwap) return;
        mCheckForItemSwap = false;
        StartNextTutorial();
    }

    private void OnTutStepEnded(int index, string name, bool hasQuit)
    {
        if (index >= _TutSteps.Length - 1) mIsTutorialPlaying = false;
    }
}
