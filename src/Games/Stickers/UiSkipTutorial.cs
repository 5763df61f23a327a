namespace ZVQMiniGames.StickerBook;

/// <summary>A button over a running tutorial for those who know it already.</summary>
public class UiSkipTutorial : UI
{
    public UIWidget _SkipButton;
    public TutorialManager? _TutorialManager;

    private SceneObject? mMessageObject;

    /// <summary>Hears "TutorialSkipped".</summary>
    public void AddMessageObject(SceneObject messageObject) => mMessageObject = messageObject;

    public void RemoveMessageObject(SceneObject messageObject)
    {
        if (mMessageObject == messageObject) mMessageObject = null;
    }

    public void SetVisibilityForSkipButton(bool isVisible) => _SkipButton.pVisible = isVisible;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != _SkipButton) return;
        pVisible = false;
        if (mMessageObject != null) mMessageObject.Send("TutorialSkipped");
        if (_TutorialManager != null) _TutorialManager.Exit();
    }
}
