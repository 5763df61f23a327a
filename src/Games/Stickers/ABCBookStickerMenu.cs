namespace ZVQMiniGames.StickerBook;

/// <summary>Menu of the stickers, which are taken with a tap or by pulling them out to the left.</summary>
public class ABCBookStickerMenu : UIMenu
{
    private const float PullDistance = 50;

    public ABCBook _ABCBook;

    private float mPulled;
    private bool mIsTaken;

    protected override void OnPress(UIWidget widget, bool isPressed, PointerEvent eventData)
    {
        base.OnPress(widget, isPressed, eventData);
        if (isPressed)
        {
            mPulled = 0;
            mIsTaken = false;
        }
    }

    protected override void OnDrag(UIWidget widget, PointerEvent eventData)
    {
        base.OnDrag(widget, eventData);
        mPulled += eventData.Delta.X;
        if (mIsTaken || mPulled > -PullDistance)
            return;
        mIsTaken = true;
        // The list stays where it is while the finger moves the sticker across the page.
        if (pScrollRect != null)
        {
            pScrollRect.OnEndDrag(eventData);
            pScrollRect.Velocity = default;
        }
        _ABCBook.MenuStickerClicked(widget, true, eventData.Pointer);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        _ABCBook.MenuStickerClicked(widget, false);
    }
}
