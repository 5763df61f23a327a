namespace ZVQMiniGames.ArtStudio;

using System.Collections;
using System.Globalization;
using DEZidaz.ImageData;

/// <summary>
/// Nothing has to be saved by hand: each page has a slot of the child's drawings from its first touch on. A page that was left unfinished waits on the
/// easel until its lesson comes again.
/// </summary>
public partial class UIMain
{
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING;
    private const string UnfinishedKey = "Studio_Unfinished";

    /// <summary>More than a childhood's pictures: the wall grows with them, and none has to go for a new one.</summary>
    private const int MostPictures = 4096;

    /// <summary>Seconds: from the last touch until the page is kept, until another try, and for what comes from home.</summary>
    private const float KeepPause = .5f;
    private const float RetryPause = 4;
    private const float Patience = 5;

    /// <summary>Seconds from the first change until the page is kept between two strokes, though the hand never rests.</summary>
    private const float LongestWait = 4;

    /// <summary>Pages whose latest state isn't saved on the server yet.</summary>
    private readonly List<PaintPage> mUnkept = [];
    private readonly string? mChild = LoginManager.pChildID;
    private PairData? mRecord;

    /// <summary>All that was painted is on its way home.</summary>
    public void KeepAll()
    {
        foreach (var page in mUnkept.ToArray())
            Keep(page);
    }

    /// <summary>Puts a page on the easel, or the one that the child hasn't finished, whichever it was.</summary>
    public IEnumerator ShowPage(DEZidaz.Content.Asset page, PairData? record)
    {
        pPage = null;
        mRecord = record;
        pState = WidgetState.NOT_INTERACTIVE;
        var latest = Clock.Game + Patience;
        while (!ImageData.IsReady(Drawings) && Clock.Game < latest)
            yield return null;
        if (
            record?.GetStringValue(UnfinishedKey, "")?.Split(' ', 2) is [var slot, var url]
            && int.TryParse(slot, CultureInfo.InvariantCulture, out var number)
        )
            yield return Reopen(number, url);
        if (pPage == null)
        {
            page.pTexture!.Name = page.Url ?? "";
            SetUpContent(page.pTexture);
        }
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>The picture is ready, and hangs on the wall.</summary>
    public void OnNext()
    {
        ResetTool();
        KeepAll();
        pIsFinished = true;
        _NextButton.pState = WidgetState.DISABLED;
        _EraserButton.pState = WidgetState.DISABLED;
        // One that was taken off the wall leaves the other page unfinished.
        if (mRecord?.GetStringValue(UnfinishedKey, "") == Describe(pPage!))
            mRecord.SetValueAndSave(UnfinishedKey, "");
    }

    /// <summary>The child has chosen where its picture shall hang; -1 if it didn't.</summary>
    public void OnSaveSlotSelected(int slot)
    {
        if (slot < 0 || slot == pPage!.pSlot)
            return;
        var isUnfinished = pPage.pSlot < 0 || mRecord?.GetStringValue(UnfinishedKey, "") == Describe(pPage);
        if (pPage.pSlot >= 0)
            pPage.pFormerSlots.Add(pPage.pSlot);
        pPage.pFormerSlots.Remove(slot);
        pPage.pSlot = slot;
        if (isUnfinished)
            mRecord?.SetValueAndSave(UnfinishedKey, Describe(pPage));
        KeepLater(pPage, 0);
        KeepAll();
        _GalleryUI.RefreshSlot(slot);
    }

    private static string Describe(PaintPage page) => $"{page.pSlot} {page.mPaintData.mTemplateTextureName}";

    private static void InitPictures()
    {
        ImageData.Init(Drawings, MostPictures);
        ImageData.Init(ImageData.IMAGE_TYPE_DRAWING_COLOR, MostPictures);
    }

    /// <summary>A picture of the wall comes back onto the easel. What lies there stays as it is.</summary>
    private IEnumerator TakeFromWall(int slot)
    {
        if (slot == pPage?.pSlot || ImageData.GetImage(Drawings, slot)?.TemplateName is not { } url)
            yield break;
        pState = WidgetState.NOT_INTERACTIVE;
        yield return Reopen(slot, url);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>The easel changes only if the picture can be had.</summary>
    private IEnumerator Reopen(int slot, string url)
    {
        if (mUnkept.Find(one => one.pSlot == slot) is { } unkept)
        {
            Show(unkept);
            yield break;
        }
        var latest = Clock.Game + Patience;
        bool? isThere = null;
        var left = new DEZidaz.Content.Asset { AssetType = nameof(AssetType.Image), Url = url };
        left.LoadAsset((_, _, isLoaded) => isThere = isLoaded, null);
        while (isThere == null && Clock.Game < latest)
            yield return null;
        if (left.pTexture == null)
            yield break;
        left.pTexture.Name = url;
        var page = MakePage(left.pTexture);
        page.pSlot = slot;
        isThere = null;
        if (!page.mPaintData.LoadData(slot, page.mMainDrawingBitmap, isLoaded => isThere = isLoaded))
            yield break;
        while (isThere == null && Clock.Game < latest)
            yield return null;
        if (isThere != true)
            yield break;
        page.mPaintData.mTemplateTextureName = url;
        if (page.mPaintData.mDecals.Count > 0)
            page.RegenerateDecalLayer();
        Show(page);
    }

    private void KeepLater(PaintPage page, float seconds)
    {
        if (!mUnkept.Contains(page))
        {
            mUnkept.Add(page);
            page.pChangedAt = Clock.Game;
        }
        page.pKeepAt = Math.Min(Clock.Game + seconds, page.pChangedAt + LongestWait);
    }

    private void KeepSoon()
    {
        // A sticker in the hand isn't gone from the page yet.
        if (mUnkept.Count == 0 || mIsDrawing || mHeld != null)
            return;
        foreach (var page in mUnkept.ToArray())
            if (Clock.Game >= page.pKeepAt)
                Keep(page);
    }

    private void Keep(PaintPage page)
    {
        if (!ImageData.IsReady(Drawings))
            return;
        if (page.pSlot < 0)
        {
            page.pSlot = FindFreeSlot();
            if (page == pPage && !pIsFinished)
                mRecord?.SetValueAndSave(UnfinishedKey, Describe(page));
        }
        if (ArtWorkData.IsBusy(page.pSlot))
            return;
        mUnkept.Remove(page);
        page.mPaintData.mFinalTexture = page.GenerateFinalTexture(ImageData.GetImageName(Drawings, page.pSlot));
        page.mPaintData.SaveData(page.pSlot, isKept => OnKept(page, isKept));
    }

    /// <summary>A page that couldn't be sent yet has its slot all the same.</summary>
    private int FindFreeSlot()
    {
        var slot = ImageData.GetNextFreeSlotIndex(Drawings);
        while (
            slot < MostPictures - 1
            && (
                mUnkept.Exists(one => one.pSlot == slot)
                || ImageData.GetSlotState(Drawings, slot) != ImageData.SlotState.FREE
            )
        )
            slot++;
        return Math.Min(slot, MostPictures - 1);
    }

    private void OnKept(PaintPage page, bool isKept)
    {
        // After a visit it waits on the device for the next one.
        if (!isKept && this != null)
            KeepLater(page, RetryPause);
        else if (isKept && !mUnkept.Contains(page))
        {
            foreach (var slot in page.pFormerSlots)
            {
                ArtWorkData.DeleteSlot(slot);
                if (_GalleryUI != null && _GalleryUI.IsActive)
                    _GalleryUI.RefreshSlot(slot);
            }
            page.pFormerSlots.Clear();
        }
        // The last strokes are saved even if the child has left the hut meanwhile.
        if (this == null && mUnkept.Count > 0)
            RoutineRunner.RunRoutine(KeepAway());
    }

    private IEnumerator KeepAway()
    {
        yield return Wait.Seconds(KeepPause);
        if (mChild == LoginManager.pChildID)
            KeepAll();
    }
}
