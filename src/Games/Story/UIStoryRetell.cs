namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>The arrows and the page number round the book.</summary>
public class UIStoryRetell : UI
{
    public StoryBookAnimation _StoryBookAnim;
    public UIGameHUD _UiHUD;

    /// <summary>A button that has faded in can be tapped.</summary>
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
