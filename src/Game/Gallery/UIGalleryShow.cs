namespace DEZidaz;

/// <summary>Gallery page with a slideshow, the credits, and dialogs on top of dialogs.</summary>
public class UIGalleryShow : UI
{
    public UIStepper _Slides;
    public Template _Credits;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (_Slides.FindStep(widget) is >= 0 and var step)
            _Slides.NextSlide(step);
        else if (widget.Name == "BtnAsk")
            GameUtilities.Ask(this, "Shall the rabbit hop?", AskAgain, title: "A question");
        else if (widget.Name == "BtnCredits")
            _Credits.Copy();
    }

    /// <summary>Called by the Yes button of the first dialog.</summary>
    private void AskAgain() =>
        GameUtilities.DisplayGenericDB(
            "PfUIGenericDB",
            "Hop, hop, hop!",
            "Look",
            Owner,
            "Close",
            "",
            "",
            "Close",
            true
        );
}
