/*
 * Lets the child pick an egg and passes its item data to the subscribers of OnEggSelectionDone.
 * Selecting an egg enables the hatch button, whose click raises the event and then closes the
 * menu; the back button closes it without the event and drops the selection. While visible, the
 * menu is exclusive.
 */
namespace DEZidaz.Pet;

using DEZidaz.CommonInventory;

/// <summary>Menu of the child's eggs; the selected one goes into the nest.</summary>
public class UIEggInventorySelect : UIInventorySelect
{
    public UIWidget m_BtnHatch;
    public TutorialManager? m_TutorialManager;
    public string m_EggSelectionAsyncMessage = "EggSelected";

    /// <summary>Guide hands for a child without pets: first one at the eggs, then one at the button.</summary>
    public SceneObject? _EggHand;
    public SceneObject? _HatchHand;

    public event Action<ItemData>? OnEggSelectionDone;

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        m_BtnHatch.pState = WidgetState.INTERACTIVE;
        PointAt(_HatchHand);
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete())
            m_TutorialManager.TutorialManagerAsyncMessage(m_EggSelectionAsyncMessage);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // Without a selected egg or a subscriber this click does nothing more, and the menu stays
        // open.
        if (
            widget == m_BtnHatch
            && mSelectedItem != null
            && mSelectedItem.pData is InventorySelectItemData { pItemData: { } egg }
            && OnEggSelectionDone != null
        )
        {
            OnEggSelectionDone(egg);
            pVisible = false;
        }
        else if (widget == _BackButton)
        {
            pVisible = false;
            ClearSelection();
            m_BtnHatch.pState = WidgetState.DISABLED;
        }
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (newVisible)
            SetExclusive();
        else
            RemoveExclusive();
        PointAt(newVisible ? _EggHand : null);
    }

    /// <summary>
    /// Shows the given hand and hides the other, but only while the child has no active pets; null
    /// hides both.
    /// </summary>
    private void PointAt(SceneObject? hand)
    {
        var isFirst = RaisedPetData.GetActiveWyrmlings().Count == 0;
        foreach (var one in new[] { _EggHand, _HatchHand })
            if (one != null)
                one.Active = isFirst && one == hand;
    }
}
