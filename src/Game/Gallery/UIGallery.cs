namespace DEZidaz;

/// <summary>
/// Debug screen with all widgets in the style of the game, on pages that are selected with tabs. It is the model for other screens: a scene
/// of shared templates with their texts and icons, and a class for each screen that looks up its widgets and handles their events.
/// </summary>
public class UIGallery : UI
{
    /// <summary>Pages in the order of the tabs.</summary>
    public UI[] _Pages;

    protected override void OnCheckedChanged(UIToggleButton toggleButton, bool isChecked)
    {
        base.OnCheckedChanged(toggleButton, isChecked);
        if (!isChecked)
            return;
        for (var i = 0; i < _Pages.Length; i++)
            _Pages[i].pVisible = i == toggleButton.Owner.SiblingIndex;
    }
}
