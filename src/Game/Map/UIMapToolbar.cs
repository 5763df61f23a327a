namespace DEZidaz;

/// <summary>The round buttons over a map: home, all lands, and "what shall I do?".</summary>
public class UIMapToolbar : UI
{
    public Map _Map;
    public UIButton _BtnMaps;
    public UIButton _BtnHelp;
    public UIMapsMenu _MapsMenu;
    public AudioSequencer _Help;

    /// <summary>Said where every lesson is done.</summary>
    public AudioSequencer _HelpOnward;

    /// <summary>Said over the list of lands.</summary>
    public AudioSequencer _AllLands;

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton) _Map.OnExit();
        else if (widget == _BtnMaps) ShowLands();
        else if (widget == _BtnHelp) (Map.pCurrentMap?.IsCompleted() == true ? _HelpOnward : _Help).Play(null);
    }

    private void ShowLands()
    {
        _MapsMenu.pVisible = true;
        _AllLands.Play(null);
    }
}
