namespace DEZidaz;

/// <summary>
/// All controls in the look of the game, on pages that the tabs at the left choose. The model for other screens: a scene of
/// common templates with their texts and signs, and a class for each screen that looks its widgets up and answers them.
/// </summary>
public class UIGallery : UI
{
    /// <summary>In the order of the tabs.</summary>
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
