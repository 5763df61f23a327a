namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>The stickers that wait next to the page. The child drags copies of them.</summary>
public class StickerMenu : Tray
{
    /// <summary>Fills the menu in random order.</summary>
    public void Fill(List<UIWidget> stickers)
    {
        ClearChildren();
        Utilities.Shuffle(stickers);
        for (var i = 0; i < stickers.Count; i++)
        {
            stickers[i].Owner.Name = $"MenuSticker{i}";
            AddWidget(stickers[i]);
        }
    }

    /// <summary>Returns a copy of a date or day name. Each of them can be used only once.</summary>
    public StickerText PickupDateSticker(StickerText item)
    {
        var copy = (StickerText)item.Duplicate();
        copy.Initialize(item.pText, item.pSize.X, item.pSize.Y, item.pStickerID);
        copy.pRolloverVo = item.pRolloverVo;
        copy.pCanReceiveInput = true;
        item.pState = WidgetState.DISABLED;
        return copy;
    }

    /// <summary>Returns a copy of an activity, which stays in the menu until the question needs no more of them.</summary>
    public StickerActivity PickupActivitySticker(StickerActivity item, bool isLast)
    {
        var copy = (StickerActivity)item.Duplicate();
        copy.Initialize(Vector3.Zero, item.pSprite, item.pStickerID);
        copy.pRolloverVo = item.pRolloverVo;
        copy.pCanReceiveInput = true;
        copy.StopFlash();
        if (isLast)
            item.pState = WidgetState.DISABLED;
        return copy;
    }

    /// <summary>Makes a sticker available again after a copy of it has come back.</summary>
    public void ReactivateSelected(int stickerID)
    {
        if (Find(stickerID) is not { } item)
            return;
        item.pState = WidgetState.INTERACTIVE;
        CloseGaps();
    }

    public void FlashSticker(int stickerID) => (Find(stickerID) as StickerActivity).OrNull()?.StartFlash();

    public void StopFlashSticker()
    {
        foreach (var item in mChildWidgets.OfType<StickerActivity>())
            item.StopFlash();
    }

    /// <summary>Returns a sticker's picture and disables the sticker, or returns null if there is none.</summary>
    public Sprite? GetStickerSprite(int stickerID)
    {
        if (Find(stickerID) is not { } item)
            return null;
        item.pState = WidgetState.DISABLED;
        return item.pSprite;
    }

    public UIWidget? Find(int stickerID) =>
        mChildWidgets.Find(item => item is ISticker sticker && sticker.pStickerID == stickerID);
}
