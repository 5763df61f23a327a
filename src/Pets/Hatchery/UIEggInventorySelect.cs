namespace DEZidaz.Pet;

using DEZidaz.CommonInventory;

/// <summary>The child's eggs; the chosen one goes into the nest.</summary>
public class UIEggInventorySelect : UIInventorySelect
{
    public UIWidget m_BtnHatch;
    public TutorialManager? m_TutorialManager;
    public string m_EggSelectionAsyncMessage = "EggSelected";

    public event Action<ItemData>? OnEggSelectionDone;

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null) return;
        m_BtnHatch.pState = WidgetState.INTERACTIVE;
        if (m_TutorialManager != null && !m_TutorialManager.TutorialComplete()) m_TutorialManager.TutorialManagerAsyncMessage(m_EggSelectionAsyncMessage);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_BtnHatch && mSelectedItem != null && mSelectedItem.pData is InventorySelectItemData { pItemData: { } egg } && OnEggSelectionDone != null)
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
        if (newVisible) SetExclusive();
        else RemoveExclusive();
    }
}
