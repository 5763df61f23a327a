namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

/// <summary>
/// The base of all that one does with a pet: a bath, a game, a trick. The activities' screen loads it, lends it the tray with the
/// things, and waits until it is ready; then it goes by its own.
/// </summary>
public class ActivityManager : Component
{
    /// <summary>The activity's own screen, on which things are chosen.</summary>
    public UIInventorySelect? m_UIMain;

    public UIInventorySelect? pUIMain => m_UIMain;

    /// <summary>The shared tray, once the activity is loaded.</summary>
    public UIInventorySelectMenu? pUIInventorySelectMenu => m_UIMain == null ? null : m_UIMain.pMenu;

    /// <summary>The entry for which it was loaded or begun anew.</summary>
    [NotInScene]
    public ActivityMenuWidgetData? pActivityMenuWidgetData { get; set; }

    /// <summary>The screen takes no touches until then.</summary>
    [NotInScene]
    public bool pIsReady { get; set; }

    /// <summary>The child has chosen where to play: on with the pet.</summary>
    public virtual void StartPetPlay() { }

    public virtual void InitStartPetPlay() { }

    /// <summary>Gives back pet, figure and cameras, and destroys the activity.</summary>
    public virtual void Exit() { }

    /// <summary>Pauses while the child chooses where to play.</summary>
    public virtual void Reset() { }

    /// <summary>Another entry of the same type was chosen.</summary>
    public virtual void Restart() { }

    /// <summary>Locks the screens while something is shown.</summary>
    public virtual void SetUIState(WidgetState inState)
    {
        if (pUIInventorySelectMenu.OrNull() is { } tray && tray.pParentUI.OrNull() is { } screen)
            screen.pState = inState;
        if (m_UIMain != null)
            m_UIMain.pState = inState;
    }

    protected void TellScreen(string message)
    {
        if (pUIInventorySelectMenu.OrNull() is { } tray && tray.pParentUI.OrNull() is { } screen)
            screen.Owner.Send(message);
    }

    /// <summary>Slides the things in or out.</summary>
    protected void OpenTray() => TellScreen("OpenActivityTray");

    protected void CloseTray() => TellScreen("CloseActivityTray");
}
