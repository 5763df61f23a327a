namespace ZVQMiniGames.PaintBy.Match;

/// <summary>A hand goes from a colour to the place where it belongs.</summary>
public partial class PaintByMatchManager
{
    private int mWrongTaps;

    public override void PlayHint()
    {
        base.PlayHint();
        if (!misGameRunning) return;
        if (mSelectedSwatch >= 0 && FindLabel(mSelectedSwatch) is { } place)
        {
            ExecuteHint(Vector3.Zero, place.pPosition, false);
            return;
        }
        var swatch = _GameHUD._SwatchMenu.pChildWidgets.Find(widget => _GameHUD.IsVisibleInMenu(widget) && GetDestinationWidget(widget) != null);
        if (swatch != null) ExecuteHint(swatch.pPosition, GetDestinationWidget(swatch)!.pPosition, true);
    }

    /// <summary>The first label that waits for this colour.</summary>
    public UIWidget? GetDestinationWidget(UIWidget swatch) => pAnswerWidgets.Find(label => label.Name == swatch.Name);

    public void ExecuteHint(Vector3 start, Vector3 end, bool selectHint)
    {
        if (!selectHint) PointAt(end);
        else if (_HintManager != null) _HintManager.ShowTaps(start, end, _GameHUD.Transform);
    }

    private UIWidget? FindLabel(int swatch) => pAnswerWidgets.Find(label => label.Name == $"{swatch}");
}
