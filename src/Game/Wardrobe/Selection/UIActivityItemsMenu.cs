namespace DEZidaz.CommonInventory;

using DEZidaz.Tween;

/// <summary>Tray of an activity, which sets the stores and categories on offer each time.</summary>
public class UIActivityItemsMenu : UIInventorySelectMenu
{
    private const float ReturnTime = .2f;

    /// <summary>Seconds until the dragged picture gives way to the item itself.</summary>
    private const float HandOver = .08f;

    /// <summary>Picture of the item that is being dragged out of the tray.</summary>
    private SceneObject? mPulled;
    private UIWidget? mPulledItem;
    private WayToFinger mWay;

    /// <summary>Where an item was dropped after being dragged out, while its click is handled; null if it was tapped.</summary>
    public Vector2? pLetGoAt { get; private set; }

    public void SetCategory(int[] inStoreIDs, int[] inCategoryIDs, bool inIsConsumable, bool inForce)
    {
        m_StoreIDs = inStoreIDs;
        m_IsConsumableItemsMenu = inIsConsumable;
        SetCategory(inCategoryIDs, inForce);
    }

    protected override void Update()
    {
        base.Update();
        if (pPull is not { } pull || pull.Item != mPulledItem)
        {
            Destroy(mPulled);
            mPulled = null;
            mPulledItem = pPull?.Item;
            return;
        }
        var finger = new Vector3(pull.Finger.Position, 0);
        if (mPulled == null)
        {
            var picture = pull.Item._RawImageBackground;
            if (picture == null || !IsPulledOut(pull.Finger))
                return;
            mPulled = new SceneObject("Pulled", pParentUI!.Owner, rect: true);
            mPulled.Rect!.SizeDelta = picture.Rect.Rect.Size;
            mPulled.Add<RawImage>().Texture = picture.Texture;
            mWay = new WayToFinger(pull.Item.pPosition - finger);
        }
        mPulled.Transform.Position = finger + mWay.pLeft;
    }

    protected override void OnEndDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnEndDrag(widget, eventData);
        // Nothing is taken while a dialog is open, such as the one for choosing where to play.
        if (!IsPulledOut(eventData) || _GlobalExclusiveUI != null)
        {
            LetGo(widget, widget.pPosition, ReturnTime);
            return;
        }
        LetGo(widget, new Vector3(eventData.Position, 0), HandOver);
        pLetGoAt = eventData.Position;
        pEventReceiver.TriggerOnClick(widget, eventData);
        pLetGoAt = null;
    }

    private void LetGo(UIWidget item, Vector3 place, float seconds)
    {
        if (mPulled == null || item != mPulledItem)
            return;
        mPulled.GlideTo(place, seconds);
        Destroy(mPulled, seconds);
        mPulled = null;
    }

    /// <summary>True for a drag that leaves the tray sideways, rather than a scroll that drifts out of it.</summary>
    private bool IsPulledOut(PointerEvent finger)
    {
        var way = finger.Position - finger.PressPosition;
        return way.X > MathF.Abs(way.Y)
            && _ViewPortRectTransform!.ToLocal(new Vector3(finger.Position, 0)).X > _ViewPortRectTransform.Rect.Right;
    }
}
