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

    /// <summary>Pages whose latest state isn't saved on the server yet. Who comes back soon finds them as they were left.</summary>
    private static readonly List<PaintPage> mUnkept = [];
    private static string? mPainter;

    private readonly string? mChild = LoginManager.pChildID;
    private PairData? mRecord;

    /// <summary>The child has hung the picture on the easel, or it comes from an earlier time: a clean page doesn't wipe it out.</summary>
    private bool mIsHung;

    /// <summary>After a logout the slots are somebody else's.</summary>
    private bool pIsPlaying => mChild == LoginManager.pChildID && mChild == UserInfo.pInstance?.UserID;

    static UIMain() => Stage.Resetting += mUnkept.Clear;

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
        Finish();
    }

    /// <summary>The child has chosen where its picture shall hang; -1 if it didn't.</summary>
    public void OnSaveSlotSelected(int slot)
    {
        if (slot < 0)
            return;
        mIsHung = true;
        if (slot == pPage!.pSlot)
            return;
        var unfinished = mRecord?.GetStringValue(UnfinishedKey, "") ?? "";
        var isUnfinished = pPage.pSlot < 0 || unfinished == Describe(pPage);
        MakeRoom(slot);
        if (pPage.pSlot >= 0)
            pPage.pFormerSlots.Add(pPage.pSlot);
        pPage.pFormerSlots.Remove(slot);
        pPage.pSlot = slot;
        if (isUnfinished)
            mRecord?.SetValueAndSave(UnfinishedKey, Describe(pPage));
        else if (unfinished.StartsWith($"{slot} ", StringComparison.Ordinal))
            mRecord?.SetValueAndSave(UnfinishedKey, "");
        KeepLater(pPage, 0);
        KeepAll();
        _GalleryUI.RefreshSlot(slot);
    }

    /// <summary>The child wants to see a picture no more.</summary>
    public static void TakeDown(int slot)
    {
        mUnkept.FindAll(page => page.pSlot == slot).ForEach(GiveUp);
        ArtWorkData.DeleteSlot(slot);
    }

    /// <summary>Who hung there goes, but one that hasn't got there yet, so that nobody has seen it, finds another place.</summary>
    private void MakeRoom(int slot)
    {
        foreach (var page in mUnkept.ToArray())
        {
            page.pFormerSlots.Remove(slot);
            if (page == pPage || page.pSlot != slot)
                continue;
            if (ImageData.GetSlotState(Drawings, slot) == ImageData.SlotState.FREE)
                page.pSlot = -1;
            else
                GiveUp(page);
        }
    }

    /// <summary>The same page once more, still white.</summary>
    private void LeaveOnWall()
    {
        KeepAll();
        Finish();
        PutOnEasel(pPage!.MakeClean(_UndoBufferCount));
    }

    /// <summary>A picture that was taken off the wall leaves the other page unfinished.</summary>
    private void Finish()
    {
        if (mRecord?.GetStringValue(UnfinishedKey, "") == Describe(pPage!))
            mRecord.SetValueAndSave(UnfinishedKey, "");
    }

    private static string Describe(PaintPage page) => $"{page.pSlot} {page.mPaintData.mTemplateTextureName}";

    private void InitPictures()
    {
        if (mPainter != mChild)
            mUnkept.Clear();
        mPainter = mChild;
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
        if (mUnkept.Find(one => one.Occupies(slot)) is { } unkept)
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
        // Another picture may hang there by now.
        if (isThere != true || page.mPaintData.mTemplateTextureName != url)
            yield break;
        if (page.mPaintData.mDecals.Count > 0)
            page.RegenerateDecalLayer();
        Show(page);
    }

    private void KeepLater(PaintPage page, float seconds)
    {
        var isKept = !mUnkept.Contains(page);
        if (isKept)
            mUnkept.Add(page);
        if (isKept || page.pIsSent)
            page.pChangedAt = Clock.Game;
        page.pIsSent = false;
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

    private void Keep(PaintPage page, bool isLast = false)
    {
        if (page.pIsSent || !pIsPlaying)
            return;
        if (!ImageData.IsReady(Drawings))
        {
            page.pKeepAt = Clock.Game + RetryPause;
            InitPictures();
            return;
        }
        if (page.pSlot < 0)
        {
            page.pSlot = FindFreeSlot();
            if (page == pPage && !pIsFinished)
                mRecord?.SetValueAndSave(UnfinishedKey, Describe(page));
        }
        if (ArtWorkData.IsBusy(page.pSlot) && !isLast)
            return;
        page.pIsSent = true;
        page.mPaintData.mFinalTexture = page.GenerateFinalTexture(ImageData.GetImageName(Drawings, page.pSlot));
        page.mPaintData.SaveData(page.pSlot, isKept => OnKept(page, isKept));
    }

    /// <summary>A page that couldn't be sent yet has its slot all the same.</summary>
    private int FindFreeSlot()
    {
        var slot = ImageData.GetNextFreeSlotIndex(Drawings);
        while (
            slot < MostPictures - 1 && (mUnkept.Exists(one => one.Occupies(slot)) || !ImageData.IsFree(Drawings, slot))
        )
            slot++;
        return Math.Min(slot, MostPictures - 1);
    }

    private void OnKept(PaintPage page, bool isKept)
    {
        // Another picture may have got its place meanwhile.
        if (!mUnkept.Contains(page))
            return;
        if (!isKept)
            KeepLater(page, RetryPause);
        else if (page.pIsSent)
            GiveUp(page);
    }

    /// <summary>It is kept, or not wanted any more. Where it hung before, it is taken down.</summary>
    private static void GiveUp(PaintPage page)
    {
        mUnkept.Remove(page);
        var gallery = Stage.FindFirst<ArtStudioGallery>();
        foreach (var slot in page.pFormerSlots)
        {
            ArtWorkData.DeleteSlot(slot);
            if (gallery != null && gallery.IsActive)
                gallery.RefreshSlot(slot);
        }
        page.pFormerSlots.Clear();
    }

    /// <summary>What can't be sent at once waits on the device, and is tried again wherever the child plays.</summary>
    private void Leave()
    {
        foreach (var page in mUnkept.ToArray())
            Keep(page, isLast: true);
        if (mUnkept.Count > 0)
            RoutineRunner.RunRoutine(KeepAway());
    }

    private IEnumerator KeepAway()
    {
        yield return Wait.Seconds(KeepPause);
        for (var tries = 0; mUnkept.Count > 0 && pIsPlaying && Stage.FindFirst<UIMain>() == null; tries++)
        {
            KeepAll();
            yield return Wait.Seconds(Retry.PauseAfter(tries));
        }
    }
}
