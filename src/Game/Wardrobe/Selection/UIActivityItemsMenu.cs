namespace DEZidaz.CommonInventory;

/// <summary>The tray of an activity, which says anew each time what it offers.</summary>
public class UIActivityItemsMenu : UIInventorySelectMenu
{
    /// <summary>While a thing is taken: where the finger let go that pulled it out; null if it was tapped.</summary>
    public Vector2? pLetGoAt { get; private set; }

    public void SetCategory(int[] inStoreIDs, int[] inCategoryIDs, bool inIsConsumable, bool inForce)
    {
        m_StoreIDs = inStoreIDs;
        m_IsConsumableItemsMenu = inIsConsumable;
        SetCategory(inCategoryIDs, inForce);
    }

    /// <summary>Who pulls a thing out of the tray wants it as much as who taps it; who scrolls only drifts out of it.</summary>
    protected override void OnEndDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnEndDrag(widget, eventData);
        var way = eventData.Position - eventData.PressPosition;
        if (
            way.X <= MathF.Abs(way.Y)
            || _ViewPortRectTransform!.ToLocal(new Vector3(eventData.Position, 0)).X
                <= _ViewPortRectTransform.Rect.Right
        )
            return;
        pLetGoAt = eventData.Position;
        pEventReceiver.TriggerOnClick(widget, eventData);
        pLetGoAt = null;
    }
}
