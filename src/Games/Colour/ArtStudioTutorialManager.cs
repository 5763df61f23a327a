namespace ZVQMiniGames.ArtStudio;

using System.Collections;

/// <summary>
/// Tutorial of the painter's hut: tools flash while a voice explains them. It ends as soon as the child starts to paint, and comes again on
/// a later visit. With a pop-up menu it is an exercise instead, which waits until the child picks something from that menu.
/// </summary>
public class ArtStudioTutorialManager : TutorialManager
{
    private const string Intro = "IntroVO";
    private const string IntroDone = "IntroVOStepComplete";
    private const string UndoStep = "HighlightUndo";
    private const string NextStep = "HighlightNext";
    private const string Taken = "PopupItemSelected";

    public UI? m_MainUI;

    /// <summary>Flashes first.</summary>
    public UIMenu? m_ToolMenu;

    /// <summary>Flashes after the tools.</summary>
    public UIMenu? m_ColorMenu;
    public SceneObject? m_UndoButton;
    public SceneObject? m_ResetCanvasButton;
    public SceneObject? m_NextButton;

    /// <summary>
    /// Delay before the tools flash. Like the next two in seconds of real time, which also pass while the game is paused.
    /// </summary>
    public float m_StartHighlightAfterSeconds;
    public float m_KeepToolHighlightForSeconds;
    public float m_KeepColorHighlightForSeconds;

    public PopupMenus? m_PopupMenuReference;
    public string m_MenuName;

    private IEnumerable<UI> pPlaces => new UI?[] { m_MainUI, m_ToolMenu, m_ColorMenu }.Where(place => place != null)!;

    public static void FlashWidget(UIAnim2D? animation, bool isOn)
    {
        if (animation == null)
            return;
        if (isOn)
            animation.Play("Flash");
        else if (animation.mIsPlaying)
            animation.Stop();
    }

    /// <summary>Keeps the tool that the child holds, which the base class would replace.</summary>
    public override void SetupTutorialStep()
    {
        var cursor = UICursorManager.GetCursorName();
        var isForced = UICursorManager.pIsForceCursorVisibility;
        base.SetupTutorialStep();
        UICursorManager.SetCursor(cursor, true);
        UICursorManager.pIsForceCursorVisibility = isForced;
    }

    /// <summary>Does nothing: buttons that the screen has locked, such as undo, must stay locked.</summary>
    public override void EnableAllItems() { }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (m_PopupMenuReference != null)
            m_PopupMenuReference.OnItemSelected += ProcessPopupMenuItemSelection;
        _StepStartedEvent += OnStepStart;
        _StepEndedEvent += OnStepEnd;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (m_PopupMenuReference != null)
            m_PopupMenuReference.OnItemSelected -= ProcessPopupMenuItemSelection;
        foreach (var place in pPlaces)
            place.pEventReceiver.OnPress -= Leave;
        _StepStartedEvent -= OnStepStart;
        _StepEndedEvent -= OnStepEnd;
    }

    /// <summary>Ends the tutorial when the child presses anything itself.</summary>
    private void Leave(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        if (!isPressed || m_MainUI is UIMain hut && widget == hut._BackgroundWidget)
            return;
        foreach (var step in _TutSteps)
            OnStepEnd(0, step._Name, true);
        Exit();
    }

    private void ProcessPopupMenuItemSelection(UIWidget widget, UI menu)
    {
        if (menu.Name == m_MenuName)
            TutorialManagerAsyncMessage(Taken);
    }

    private void OnStepStart(int index, string name)
    {
        if (name == Intro)
        {
            foreach (var place in pPlaces)
                place.pEventReceiver.OnPress += Leave;
            StartRoutine(StartHighlight());
        }
        else if (name == UndoStep)
            FlashUndo(true);
        else if (name == NextStep)
            Flash(m_NextButton, true);
    }

    private void OnStepEnd(int index, string name, bool quit)
    {
        if (name.StartsWith(Intro, StringComparison.Ordinal))
        {
            Flash(m_ToolMenu, false);
            Flash(m_ColorMenu, false);
        }
        else if (name == UndoStep)
            FlashUndo(false);
        else if (name == NextStep)
            Flash(m_NextButton, false);
    }

    private IEnumerator StartHighlight()
    {
        yield return Wait.RealSeconds(m_StartHighlightAfterSeconds);
        Flash(m_ToolMenu, true);
        yield return Wait.RealSeconds(m_KeepToolHighlightForSeconds);
        Flash(m_ToolMenu, false);
        Flash(m_ColorMenu, true);
        yield return Wait.RealSeconds(m_KeepColorHighlightForSeconds);
        Flash(m_ColorMenu, false);
        TutorialManagerAsyncMessage(IntroDone);
    }

    private void FlashUndo(bool isOn)
    {
        Flash(m_UndoButton, isOn);
        Flash(m_ResetCanvasButton, isOn);
    }

    private static void Flash(SceneObject? thing, bool isOn) => FlashWidget(thing.OrNull()?.Get<UIAnim2D>(), isOn);

    private static void Flash(UIMenu? menu, bool isOn)
    {
        foreach (var item in menu.OrNull()?.pChildWidgets ?? [])
            FlashWidget(item.pAnim2D, isOn);
    }
}
