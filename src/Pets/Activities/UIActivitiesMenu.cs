/*
 * Turns the configured activities into buttons and swaps the loaded activity when another is
 * chosen. SetCategory either restarts the current activity, if the types match, or exits it and
 * loads a new one, then fills the item tray. The load ends in OnActivityObjectLoaded, which
 * connects the activity's own screen to the tray, and in WaitForActivity, which unlocks the
 * controls once the activity reports that it is ready. The controls stay locked from the start of
 * a load until then.
 */
namespace DEZidaz.Pet.Activity;

using System.Collections;
using DEZidaz.CommonInventory;

/// <summary>
/// Menu with a button per activity. Selecting one loads its template into the scene and fills the item tray.
/// </summary>
public class UIActivitiesMenu : UIMenu
{
    /// <summary>
    /// In seconds: how long the last frame stays on the screen, so that the empty meadow isn't seen between two activities.
    /// </summary>
    private const float LongestHold = 1;

    public UIActivityItemsMenu m_UIActivityItemsMenu;

    /// <summary>
    /// Type of the last activity that loaded successfully. It is emptied after a failed load, so
    /// that the next choice loads afresh instead of restarting something that isn't there.
    /// </summary>
    private string mSelectedActivityType = "";

    [NotInScene]
    public SceneObject? mCurrentLoadedActivityObject
    {
        get => field.OrNull();
        private set;
    }

    /// <summary>
    /// Null while a load is running or after it has failed, so callers must check it.
    /// </summary>
    public ActivityManager? pActivityManager => mCurrentLoadedActivityObject.OrNull()?.GetBelow<ActivityManager>();

    public void CreateMenuItems(ActivityInfo inInfo)
    {
        // Removes the old buttons first, so that a repeated call doesn't double them.
        ClearChildren();
        foreach (var entry in inInfo.pActivityMenuWidgetsData)
            CreateWidget(entry);
    }

    public virtual void CreateWidget(ActivityMenuWidgetData inEntry)
    {
        var widget = AddWidget(inEntry.pName);
        widget.pVisible = true;
        widget.pState = WidgetState.INTERACTIVE;
        // UIActivities.OnSelected recognises an activity button by this data and reads the whole
        // entry from it.
        widget.pData = inEntry;
        if (widget._Text != null)
            widget.pText = inEntry.pDisplayText.GetLocalizedString();
        if (inEntry.pBackground != null)
            widget.pSprite = inEntry.pBackground;
        if (inEntry.pIcon != null && widget is UIButton button)
            button.pIconSprite = inEntry.pIcon;
        if (inEntry.pTooltipInfo != null)
            widget._TooltipInfo = inEntry.pTooltipInfo;
        widget.SpeakUnderPointer(inEntry.pRolloverVO);
    }

    public void SetCategory(ActivityMenuWidgetData inEntry)
    {
        // Records whether the name is being spoken right now; HearName adds the result of the next
        // tick without clearing this one.
        inEntry.pIsBeingNamed = Speech.IsSaying(inEntry.pRolloverVO);
        StartRoutine(HearName(inEntry));
        m_UIActivityItemsMenu.pVisible = false;
        // Two entries that share a non-empty type also share the loaded object, which is just
        // given the new entry and restarted. An entry with an empty type is loaded anew each time.
        if (inEntry.pType.Length == 0 || inEntry.pType != mSelectedActivityType)
        {
            Screen.Hold(LongestHold);
            if (pActivityManager.OrNull() is { } old)
                old.Exit();
            // Forgotten before the load begins, so that pActivityManager doesn't return the
            // activity that has just been told to exit.
            mCurrentLoadedActivityObject = null;
            SetStates(WidgetState.NOT_INTERACTIVE);
            // The loader never answers for a malformed address.
            if (inEntry.pActivityToLoad.Split('/').Length == 3)
                ObjectTemplateLoader.Load(inEntry.pActivityToLoad, OnActivityObjectLoaded, true, inEntry);
            else
                OnActivityObjectLoaded(null, inEntry);
        }
        else
        {
            if (pActivityManager.OrNull() is { } same)
            {
                same.pActivityMenuWidgetData = inEntry;
                same.Restart();
            }
            pState = WidgetState.INTERACTIVE;
        }
        // An activity without stores and categories has no items, so the tray stays hidden as set
        // above.
        if (inEntry.pStoreIDs.Length == 0 && inEntry.pCategoryIDs.Length == 0)
            return;
        m_UIActivityItemsMenu.SetCategory(
            inEntry.pStoreIDs,
            inEntry.pCategoryIDs,
            inEntry.pIsConsumableItemsMenu,
            false
        );
        m_UIActivityItemsMenu.pVisible = true;
        // Scroll the new items back to the start.
        if (m_UIActivityItemsMenu.pScrollRect is ScrollableRect list)
            list.SetScrollValue(1);
    }

    /// <summary>If the child taps without hovering first, the name starts only a tick after the selection.</summary>
    private static IEnumerator HearName(ActivityMenuWidgetData entry)
    {
        yield return null;
        entry.pIsBeingNamed |= Speech.IsSaying(entry.pRolloverVO);
    }

    /// <summary>
    /// Also runs with null after a failure; it must still reach WaitForActivity, or the screen and
    /// the controls would stay locked.
    /// </summary>
    private void OnActivityObjectLoaded(SceneObject? activity, object? userData)
    {
        var entry = (ActivityMenuWidgetData)userData!;
        if (activity != null)
        {
            if (Stage.Find(entry.pSpawnMarkerName) is { } place)
                activity.Transform.Position = place.Transform.Position;
            mCurrentLoadedActivityObject = activity;
            mSelectedActivityType = entry.pType;
        }
        else
        {
            mSelectedActivityType = "";
        }
        if (pActivityManager.OrNull() is { } manager && manager.m_UIMain.OrNull() is { } main)
        {
            main.pMenu = m_UIActivityItemsMenu;
            manager.pActivityMenuWidgetData = entry;
            m_UIActivityItemsMenu.pEventTarget = main.pEventReceiver;
            // Passes selections from the activity's screen on to the parent screen, which would
            // otherwise not hear of them.
            main.pEventReceiver.OnSelected += (widget, menu) =>
                pParentUI.OrNull()?.pEventReceiver.TriggerOnSelected(widget, menu);
        }
        StartRoutine(WaitForActivity());
    }

    private IEnumerator WaitForActivity()
    {
        // The pattern doesn't match null, so the wait also ends if no activity was loaded or if it
        // disappears meanwhile.
        while (pActivityManager.OrNull() is { pIsReady: false })
            yield return null;
        Screen.Release();
        SetStates(WidgetState.INTERACTIVE);
    }

    /// <summary>
    /// Locks or unlocks the menu together with its parent screen, so that neither accepts input
    /// alone.
    /// </summary>
    private void SetStates(WidgetState state)
    {
        if (pParentUI != null)
            pParentUI.pState = state;
        pState = state;
    }
}
