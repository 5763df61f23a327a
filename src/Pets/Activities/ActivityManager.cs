namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.CommonInventory;

/// <summary>
/// Base class of the pet activities: bath, play, tricks. <see cref="UIActivities"/> loads it, lends it the shared item
/// tray and stays locked until it is ready.
/// </summary>
public class ActivityManager : Component
{
    /// <summary>The activity's own item selection screen.</summary>
    public UIInventorySelect? m_UIMain;

    public UIInventorySelect? pUIMain => m_UIMain;

    /// <summary>The item tray shared by all activities; null until the activity is loaded.</summary>
    public UIInventorySelectMenu? pUIInventorySelectMenu => m_UIMain == null ? null : m_UIMain.pMenu;

    /// <summary>The menu entry that the activity was loaded or restarted for.</summary>
    [NotInScene]
    public ActivityMenuWidgetData? pActivityMenuWidgetData { get; set; }

    /// <summary>Set once the activity is ready; until then the menu ignores input.</summary>
    [NotInScene]
    public bool pIsReady { get; set; }

    /// <summary>True if the child owns at least one item for this activity.</summary>
    public bool pHasThings => pActivityMenuWidgetData is not { pHasThings: false };

    /// <summary>True while the tray is empty and points to the shop.</summary>
    public bool pIsSentToShop => pUIInventorySelectMenu.OrNull()?.pParentUI.OrNull() is UIActivities { pIsEmpty: true };

    /// <summary>Voice-over that prompts an idle child for the next step.</summary>
    /// <param name="inChoose">Prompt for a child who hasn't picked an item yet.</param>
    /// <returns>Null while the pet is busy.</returns>
    public virtual SoundClip? FindNextStep(SoundClip? inChoose) => inChoose;

    /// <summary>Resumes the activity when the dialog for choosing a place has closed.</summary>
    public virtual void StartPetPlay() { }

    public virtual void InitStartPetPlay() { }

    /// <summary>Releases the pet, the avatar and the cameras, and destroys the activity.</summary>
    public virtual void Exit() { }

    /// <summary>Pauses the activity while the child chooses a place to play.</summary>
    public virtual void Reset() { }

    /// <summary>Called when another menu entry of the same type is selected.</summary>
    public virtual void Restart() { }

    /// <summary>Sets the input state of both screens, for instance to lock them during an animation.</summary>
    public virtual void SetUIState(WidgetState inState)
    {
        if (pUIInventorySelectMenu.OrNull() is { } tray && tray.pParentUI.OrNull() is { } screen)
            screen.pState = inState;
        if (m_UIMain != null)
            m_UIMain.pState = inState;
    }

    /// <summary>Plays the activity's spoken introduction, unless the entry's spoken name was the same clip.</summary>
    protected void Introduce(Func<bool> inIsMeant)
    {
        if (
            pActivityMenuWidgetData is { } entry
            && pHasThings
            && !(entry.pIsBeingNamed && entry.pIntroVO._Clips.Contains(entry.pRolloverVO))
        )
            SayNext(entry.pIntroVO, inIsMeant);
    }

    /// <summary>
    /// Queues lines behind the name being spoken; they are dropped if the condition no longer holds by then.
    /// </summary>
    protected void SayNext(AudioSequencer inLines, Func<bool> inIsMeant) =>
        StartRoutine(SayAfterwards(inLines, inIsMeant));

    protected void TellScreen(string message)
    {
        if (pUIInventorySelectMenu.OrNull() is { } tray && tray.pParentUI.OrNull() is { } screen)
            screen.Owner.Send(message);
    }

    /// <summary>Slides the item tray in.</summary>
    protected void OpenTray() => TellScreen("OpenActivityTray");

    protected void CloseTray() => TellScreen("CloseActivityTray");

    private IEnumerator SayAfterwards(AudioSequencer lines, Func<bool> isMeant)
    {
        // The name being spoken may be the very same clip, which isn't repeated.
        var isSaid = false;
        yield return Wait.While(() =>
        {
            isSaid |= Speech.IsSaying(lines._Clips);
            return Speech.pIsSpeaking;
        });
        // A banner may have led the child into the trophy room in the meantime.
        if (!isSaid && isMeant() && UI._GlobalExclusiveUI == null)
            lines.Play(Owner);
    }
}
