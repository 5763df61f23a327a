namespace DEZidaz.Avatar;

using System.Collections;
using System.Globalization;

/// <summary>
/// Tutorial for a child's first visit to the wardrobe: one type of item after another, each with its own layout. A child that has completed
/// it, or comes for a lesson, gets the whole screen.
/// </summary>
public class AvatarCreatorTutorialManager : TutorialManager
{
    private const int ColorStep = 1;

    /// <summary>Seconds after each step in which the buttons are disabled, so that a double tap doesn't skip a step.</summary>
    private const float DoubleTap = .5f;
    private const string Agent = "AppsFlyer";

    public SceneObject _AvatarCustomizationUIContainer;
    public SceneObject _AvatarCustomizationTutorialUIContainer;

    /// <summary>One for each step.</summary>
    public TutStepParam[] _TutorialStepsParam;
    public string _UIContainer = "UIContainer_Step";
    public string _UIColorPickerContainer = "UIColorPickerContainer";
    public string _UIMenuItemsContainer = "UIMenuItemsContainer";

    private UIAvatarCustomization mUIAvatarCustomization = null!;
    private UIWidget? mBtnNext;
    private UIWidget? mBtnBack;
    private UIAnim2D? mSpeaker;

    private static bool IsOneOfTheFirstSteps =>
        FUEManager.pInstance != null
        && FUEManager.pInstance.pCurrentSubStep?._SceneName == ResourceManager.pCurrentLevel;

    protected override void OnCreate()
    {
        var shown = _AvatarCustomizationTutorialUIContainer;
        var other = _AvatarCustomizationUIContainer;
        if (TutorialComplete())
            (shown, other) = (other, shown);
        shown.Active = true;
        Destroy(other);
        if (shown == _AvatarCustomizationTutorialUIContainer)
        {
            // Subscribed before the picker starts, so that its swatches raise this event, too.
            mUIAvatarCustomization = shown.GetBelow<UIAvatarCustomization>()!;
            mUIAvatarCustomization._ColorPickerUI.OnColorSelected += OnColorSelected;
        }
        base.OnCreate();
    }

    protected override void Start()
    {
        base.Start();
        _StepEndedEvent += OnStepEnded;
        mUIAvatarCustomization.OnAvatarItemSelected += OnItemSelected;
        mBtnNext = mUIAvatarCustomization.FindWidget("XsBtnNext");
        mBtnBack = mUIAvatarCustomization.FindWidget("XsBtnBack");
        // During the first-use steps there is no previous scene to return to.
        if (mUIAvatarCustomization._BackButton != null)
            mUIAvatarCustomization._BackButton.Owner.Active = !IsOneOfTheFirstSteps;
        var speaker = mUIAvatarCustomization.FindWidget("XsBtnSpeaker");
        mSpeaker = speaker == null ? null : speaker.pAnim2D;
        mUIAvatarCustomization.pEventReceiver.OnClick += (widget, _) =>
        {
            if (widget == speaker)
                PlayHelpVO();
            else if (widget == mBtnBack)
                GoBack();
        };
        // Otherwise the step would be repeated to an empty room for hours.
        StartRoutine(Absence.Watch(() => Speech.pIsSpeaking));
    }

    protected override void Update()
    {
        // A child that is still choosing needs no reminder, which would also scroll the list back to its top.
        if (Inputs.AnyBusy)
            WaitAnew();
        base.Update();
        if (mSpeaker != null)
            mSpeaker.PlayWhile(Speech.IsSaying(pCurrentStep?._VO), "AnimQuestionVO");
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _StepEndedEvent -= OnStepEnded;
    }

    /// <summary>Also true during lessons: they have their own question, and an end that the map waits for.</summary>
    public override bool TutorialComplete() => OrvaloContentManager.pSelectedGameID != null || base.TutorialComplete();

    public override void StartTutorialStep()
    {
        base.StartTutorialStep();
        if (mCurrentTutIndex < _TutorialStepsParam.Length)
            ProcessStep(_TutorialStepsParam[mCurrentTutIndex]);
        if (mBtnBack != null)
            mBtnBack.pVisible = mCurrentTutIndex > 0;
    }

    public void ProcessStep(TutStepParam parameters)
    {
        var screen = mUIAvatarCustomization;
        var part = AvatarData.pPartSettings;
        if (parameters._DisplayColorPicker)
            screen.SetColorPickerTab(
                parameters._PartType == part.AVATAR_PART_HAIR ? screen._HairColorButton
                : parameters._PartType == part.AVATAR_PART_EYES ? screen._EyeColorButton
                : screen._SkinColorButton
            );
        screen._ColorPickerUI.pVisible = parameters._DisplayColorPicker;
        if (parameters._DisplayItemsMenu && screen.GetPartCategory(parameters._PartType) is { } category)
            screen._PartCategoriesMenu.pSelectedWidget = category._Button;
        screen._ItemsMenu.pVisible = parameters._DisplayItemsMenu;
        StartRoutine(SetScrollValue());
        screen._UIAvatarDisplay.DoZoomInOut(parameters._CameraZoomIn, parameters._PartType);
    }

    public void OnStepEnded(int stepIndex, string stepName, bool quits)
    {
        if (stepIndex == _TutSteps.Length - 1)
            Finish();
        else
            Prepare(stepIndex, stepIndex + 1);
    }

    public void OnColorSelected(Color color)
    {
        if (mCurrentTutIndex == ColorStep)
            Unlock();
    }

    public void OnItemSelected(AvatarItemData item) => Unlock();

    private IEnumerator SetScrollValue()
    {
        if (mUIAvatarCustomization._ItemsMenu.pScrollRect is not ScrollableRect list)
            yield break;
        yield return Wait.EndOfFrame;
        list.SetScrollValue(list.Vertical ? 1 : 0);
    }

    private void Finish()
    {
        AnalyticAgent.LogEvent(
            Agent,
            "af_level_achieved",
            new Dictionary<string, object> { ["af_level"] = "Avatar Creator Tutorial" }
        );
        mUIAvatarCustomization.SaveAvatarCustomization();
        // If no other first-use step follows, the wardrobe itself returns to the previous scene.
        if (!FUEManager.OnStepComplete() || ResourceManager.pLastLevel == "MainMenuZVQ")
            mUIAvatarCustomization.LoadLevelOnClose();
    }

    /// <summary>Returns to the previous step.</summary>
    private void GoBack()
    {
        mCurrentTutIndex--;
        Prepare(mCurrentTutIndex + 1, mCurrentTutIndex);
        StartTutorialStep();
    }

    private void Prepare(int from, int step)
    {
        StartRoutine(LetGoOn());
        var screen = mUIAvatarCustomization;
        var parameters = _TutorialStepsParam[step];
        if (screen.FindWidget(NameOf(from)) is { } old)
            old.pVisible = false;
        screen._ItemsMenu.pVisible = false;
        if (Find<UIAvatarItemsMenu>(parameters._UIItemsMenuName) is { } menu)
            screen._ItemsMenu = menu;
        screen._ColorPickerUI.pVisible = false;
        if (Find<UIColorPicker>(parameters._UIColorPickerName) is { } picker)
            screen.UseColorPicker(picker);
        if (screen.FindWidget(NameOf(step)) is not { } container)
            return;
        container.pVisible = true;
        Move(screen._ColorPickerUI, container.FindWidget(_UIColorPickerContainer));
        Move(screen._ItemsMenu, container.FindWidget(_UIMenuItemsContainer));
    }

    private IEnumerator LetGoOn()
    {
        SetWays(WidgetState.NOT_INTERACTIVE);
        yield return Wait.Seconds(DoubleTap);
        SetWays(WidgetState.INTERACTIVE);
    }

    private void SetWays(WidgetState state)
    {
        foreach (var way in new[] { mBtnNext, mBtnBack })
            if (way != null)
                way.pState = state;
    }

    private string NameOf(int step) => _UIContainer + step.ToString(CultureInfo.InvariantCulture);

    private T? Find<T>(string path)
        where T : class =>
        path.Length > 0 && mUIAvatarCustomization.Owner.FindChild(path) is { } found ? found.Get<T>() : null;

    private static void Move(UI panel, UIWidget? place)
    {
        if (place != null)
            panel.Owner.SetParent(place.Owner, keepWorld: false);
    }

    private void Unlock()
    {
        if (mBtnNext != null)
            mBtnNext.pState = WidgetState.INTERACTIVE;
    }
}
