namespace DEZidaz;

using System.Collections;

/// <summary>The round buttons over a map: home, all lands, and "what shall I do?".</summary>
public class UIMapToolbar : UI
{
    /// <summary>Seconds of quiet.</summary>
    private const float FirstInvitation = 2;
    private const float LaterInvitations = 20;

    public Map _Map;
    public UIButton _BtnMaps;
    public UIButton _BtnHelp;
    public UIMapsMenu _MapsMenu;
    public AudioSequencer _Help;

    /// <summary>Said where every lesson is done and the child sees the sign that leads on.</summary>
    public AudioSequencer _HelpOnward;

    /// <summary>Said in its place where that sign is out of sight: the path leads to it.</summary>
    public AudioSequencer _HelpAlong;

    /// <summary>Said everywhere once all lessons of the year are done: no sign leads on, but each game can be played again.</summary>
    public AudioSequencer _HelpAgain;

    /// <summary>Said over the list of lands.</summary>
    public AudioSequencer _AllLands;

    private static bool IsLandDone => Map.pCurrentMap is { } land && land.IsCompleted();

    private AudioSequencer pOnward =>
        UserProductMap.pIsYearDone ? _HelpAgain
        : IsSignInView ? _HelpOnward
        : _HelpAlong;

    private bool IsSignInView =>
        _Map._NextMapSignBoard.OrNull() is { } sign
        && Camera.Main is { } camera
        && Utilities.IsInView(camera, sign.Owner);

    // Films hide it, which ends its routines.
    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(InviteOnward());
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            _Map.OnExit();
        else if (widget == _BtnMaps)
            ShowLands();
        else if (widget == _BtnHelp)
            (IsLandDone ? pOnward : _Help).Play(null);
    }

    private void ShowLands()
    {
        _MapsMenu.pVisible = true;
        _AllLands.Play(null);
    }

    /// <summary>Where all lessons are done, no stone beckons any more: the child hears what it can do, less and less often.</summary>
    private IEnumerator InviteOnward()
    {
        for (var wait = FirstInvitation; ; wait += LaterInvitations)
        {
            for (var quiet = 0f; quiet < wait; quiet = CanInvite() ? quiet + Clock.Delta : 0)
                yield return null;
            pOnward.Play(null);
        }
    }

    private bool CanInvite() =>
        IsLandDone
        && _Map.pAvatarReachedDestination
        && _GlobalExclusiveUI == null
        && !Speech.pIsSpeaking
        && !Inputs.AnyBusy
        && !ResourceManager.pLevelLoadingScreen;
}
