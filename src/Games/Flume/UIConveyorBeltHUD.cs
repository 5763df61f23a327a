namespace ZVQMiniGames.Sorting.ConveyorBelt;

/// <summary>
/// HUD of the flume game with the timer and the speaker button. The component is enabled only for those who try out a board that they have
/// made, and gives them a way back to the editor.
/// </summary>
public class UIConveyorBeltHUD : UI
{
    /// <summary>Null in the game itself, which has no editor.</summary>
    public UIButton? _BtnBackToEditor;

    [Usually("#Hud")]
    public UIGameHUD _GameHUD;

    public void SetGameSpeaker(bool show)
    {
        if (_GameHUD._HUDItems._SpeakerBtn.OrNull() is { } speaker)
            speaker.pVisible = show;
    }

    /// <summary>Shows and starts the timer, or pauses it.</summary>
    public void SetGameTimer(bool isStart)
    {
        if (!isStart)
        {
            _GameHUD.PauseTimer(true);
            return;
        }
        if (_GameHUD._HUDItems._TimerText.OrNull() is { } clock)
            clock.pVisible = true;
        _GameHUD.StartTimer();
    }

    protected override void Start()
    {
        base.Start();
        if (_BtnBackToEditor != null)
            _BtnBackToEditor.Owner.Active = true;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnBackToEditor)
            ResourceManager.LoadLevel("ConveyorBeltLevelEditor");
    }
}
