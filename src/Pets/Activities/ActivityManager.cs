namespace DEZidaz.Pet.Activity;

using System.Collections;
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

    /// <summary>The child owns something for it.</summary>
    public bool pHasThings => pActivityMenuWidgetData is not { pHasThings: false };

    /// <summary>A hand in the tray points to the shop.</summary>
    public bool pIsSentToShop => pUIInventorySelectMenu.OrNull()?.pParentUI.OrNull() is UIActivities { pIsEmpty: true };

    /// <summary>What a child hears that waits.</summary>
    /// <param name="inChoose">Is for who has taken nothing yet.</param>
    /// <returns>Null while the pet is busy.</returns>
    public virtual SoundClip? FindNextStep(SoundClip? inChoose) => inChoose;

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

    /// <summary>Says what one does here.</summary>
    protected void Introduce(Func<bool> inIsMeant)
    {
        if (
            pActivityMenuWidgetData is { } entry
            && pHasThings
            && !(entry.pIsBeingNamed && entry.pIntroVO._Clips.Contains(entry.pRolloverVO))
        )
            SayNext(entry.pIntroVO, inIsMeant);
    }

    /// <summary>After the name of what was touched, unless the child is further by then.</summary>
    protected void SayNext(AudioSequencer inLines, Func<bool> inIsMeant) =>
        StartRoutine(SayAfterwards(inLines, inIsMeant));

    protected void TellScreen(string message)
    {
        if (pUIInventorySelectMenu.OrNull() is { } tray && tray.pParentUI.OrNull() is { } screen)
            screen.Owner.Send(message);
    }

    /// <summary>Slides the things in or out.</summary>
    protected void OpenTray() => TellScreen("OpenActivityTray");

    protected void CloseTray() => TellScreen("CloseActivityTray");

    private IEnumerator SayAfterwards(AudioSequencer lines, Func<bool> isMeant)
    {
        // The name may be the same line.
        var isSaid = false;
        yield return Wait.While(() =>
        {
            isSaid |= Speech.IsSaying(lines._Clips);
            return Speech.pIsSpeaking;
        });
        if (!isSaid && isMeant())
            lines.Play(Owner);
    }
}
