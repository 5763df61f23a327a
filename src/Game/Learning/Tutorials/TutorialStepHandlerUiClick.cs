/*
 * Resolves each configured screen and widget at setup and subscribes to the clicks of the screen.
 * OnClick completes the step if the clicked widget is an awaited one, and FinishTutorialStep
 * unsubscribes from the same screens. The two lists run in parallel: index i belongs to the same
 * entry in both.
 */
namespace DEZidaz;

/// <summary>Tutorial step that waits for a click on one of several widgets.</summary>
public class TutorialStepHandlerUiClick : TutorialStepHandler
{
    private readonly List<UI> mClickableUI = [];

    /// <summary>Awaited widget on each of the screens; null if it wasn't found.</summary>
    private readonly List<UIWidget?> mClickableWidgets = [];

    public override void SetupTutorialStep()
    {
        base.SetupTutorialStep();
        foreach (var awaited in mTutStep._StepDetails._WaitForClickableUi)
        {
            if (awaited._WaitForClickableUi.Length == 0 || awaited._WaitForClickableUiItem.Length == 0)
                continue;
            if (ResolveInterface(awaited._WaitForClickableUi) is not { } screen)
                continue;
            mClickableUI.Add(screen);
            // Added even if null, so that both lists keep the same length; OnClick passes over
            // such an entry.
            mClickableWidgets.Add(FindItem(screen, awaited._WaitForClickableUiItem));
            screen.pEventReceiver.OnClick += OnClick;
        }
    }

    public override void FinishTutorialStep()
    {
        base.FinishTutorialStep();
        foreach (var screen in mClickableUI)
            if (screen != null)
                screen.pEventReceiver.OnClick -= OnClick;
    }

    public void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        for (var i = 0; i < mClickableUI.Count; i++)
        {
            if (mClickableUI[i] == null || mClickableWidgets[i] == null || mClickableWidgets[i] != widget)
                continue;
            Complete();
            return;
        }
    }
}
