namespace ZVQMiniGames.SearchMode;

/// <summary>Button that skips a running tutorial.</summary>
public class UiSkipTutorial : UI
{
    public UIWidget? mSkipButton;
    public TutorialManager? _TutorialManager;

    private SceneObject? mMessageObject;

    protected override void Start()
    {
        base.Start();
        if (_TutorialManager != null && mSkipButton != null)
            SetVisibilityForSkipButton(false);
    }

    /// <summary>Sets the object that receives the message "TutorialSkipped". There is only one.</summary>
    public void AddMessageObject(SceneObject messageObject) => mMessageObject = messageObject;

    public void RemoveMessageObject() => mMessageObject = null;

    public void SetVisibilityForSkipButton(bool isVisible) => mSkipButton!.pVisible = isVisible;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget != mSkipButton || _TutorialManager == null)
            return;
        pVisible = false;
        _TutorialManager.Exit();
        if (mMessageObject != null)
            mMessageObject.Send("TutorialSkipped");
    }
}
