namespace ZVQMiniGames.Calendar.Bosko;

/// <summary>The stickers that wait beside the page. The child takes copies of them.</summary>
public class StickerMenu : Tray
{
    /// <summary>In a random order.</summary>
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

    /// <summary>A date or a name is there once.</summary>
    public StickerText PickupDateSticker(StickerText item)
    {
        var copy = (StickerText)item.Duplicate();
        copy.Initialize(item.pText, item.pSize.X, item.pSize.Y, item.pStickerID);
        copy.pRolloverVo = item.pRolloverVo;
        copy.pCanReceiveInput = true;
        item.pState = WidgetState.DISABLED;
        return copy;
    }

    /// <summary>An activity is there until the last copy that the question needs.</summary>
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

    /// <summary>A copy has come back.</summary>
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

    /// <summary>Null if there is none. It can't be taken any more.</summary>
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
