namespace DEZidaz;

using System.Collections;

/// <summary>Round buttons over a map: village, all lands, and help.</summary>
public class UIMapToolbar : UI
{
    /// <summary>Silence before the first invitation, in seconds.</summary>
    private const float FirstInvitation = 2;

    /// <summary>Silence that is added before each further invitation, in seconds.</summary>
    private const float LaterInvitations = 20;

    public Map _Map;
    public UIButton _BtnMaps;
    public UIButton _BtnHelp;
    public UIMapsMenu _MapsMenu;
    public AudioSequencer _Help;

    /// <summary>Help for a completed land, if the signpost to the next one is in view.</summary>
    public AudioSequencer _HelpOnward;

    /// <summary>Help for a completed land, if that signpost is out of view: the path leads to it.</summary>
    public AudioSequencer _HelpAlong;

    /// <summary>Help for a completed school year: there is no land to go on to, but each game can be played again.</summary>
    public AudioSequencer _HelpAgain;

    /// <summary>Voice-over for the menu of all lands.</summary>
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

    // Films hide the toolbar, which stops its coroutines.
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

    /// <summary>
    /// Coroutine for lands without an open lesson, where no stone flashes: tells the child what it can do, at longer and longer intervals.
    /// </summary>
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
