/*
 * Turns clicks in the trick menu into two events, one for a chosen trick and one for the treat
 * button, so that subscribers decide what happens next.
 */
namespace DEZidaz.Pet.Activity;

using DEZidaz.CommonInventory;

/// <summary>Trick menu with an additional button for treats.</summary>
public class UIWumbleTrickSelect : UIInventorySelect
{
    public UIWidget? m_TreatButton;

    public event Action<UIWidget>? OnTrickSelected;
    public event Action? OnTreatButtonPressed;

    public void EnableTreatButon(bool inActive)
    {
        if (m_TreatButton != null)
            m_TreatButton.pVisible = inActive;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == m_TreatButton)
            OnTreatButtonPressed?.Invoke();
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        // Deselecting passes null, and other widgets carry different data; neither raises the
        // event.
        if (widget != null && widget.pData is InventorySelectItemData)
            OnTrickSelected?.Invoke(widget);
    }
}
