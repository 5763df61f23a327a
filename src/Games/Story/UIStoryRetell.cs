namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>Buttons and page number around the book.</summary>
public class UIStoryRetell : UI
{
    public StoryBookAnimation _StoryBookAnim;
    public UIGameHUD _UiHUD;

    /// <summary>Called when a button has finished fading. One that is fully visible can be tapped.</summary>
    public void EndColorBlendTo(SceneObject button)
    {
        if (button.Get<UIWidget>() is { Name: "BtnSrListenAgain", pColor.A: 1 } shown)
            shown.pState = WidgetState.INTERACTIVE;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.Name == "BtnSrScrollLeft")
            _StoryBookAnim.TurnPageBack();
        else if (widget.Name == "BtnSrScrollRight")
            _StoryBookAnim.TurnPage();
        else if (widget.Name == "BtnSrListenAgain")
            _StoryBookAnim.TurnPageBackToStartFromEnd();
    }
}
