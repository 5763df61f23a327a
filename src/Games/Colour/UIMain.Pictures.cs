namespace ZVQMiniGames.ArtStudio;

using System.Collections;
using System.Globalization;
using DEZidaz.ImageData;

/// <summary>
/// Autosave: each page gets a slot in the child's drawings with its first change. A page that was left unfinished is back on the easel when
/// the game is next played.
/// </summary>
public partial class UIMain
{
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING;
    private const string UnfinishedKey = "Studio_Unfinished";

    /// <summary>More pictures than a child will ever paint: the wall grows with them, and none has to make room for a new one.</summary>
    private const int MostPictures = 4096;

    /// <summary>Debounce: seconds between the last change to a page and its save.</summary>
    private const float KeepPause = .5f;

    /// <summary>Seconds until a failed save is tried again.</summary>
    private const float RetryPause = 4;

    /// <summary>Timeout for loading a page, in seconds.</summary>
    private const float LoadTimeout = 5;

    /// <summary>Seconds after which a change is saved even if the child never pauses between its strokes.</summary>
    private const float LongestWait = 4;

    /// <summary>
    /// Pages whose latest state isn't on the server yet. A child that comes back soon gets them from here, as it left them.
    /// </summary>
    private static readonly List<PaintPage> mUnkept = [];

    /// <summary>ID of the child that painted the unsaved pages.</summary>
    private static string? mPainter;

    private readonly string? mChild = LoginManager.pChildID;
    private PairData? mRecord;

    /// <summary>
    /// True if the picture has a place on the wall: the child has chosen one or finished the picture, or it is from an earlier visit.
    /// Clearing the page then starts a new sheet instead of wiping it out.
    /// </summary>
    private bool mIsHung;

    /// <summary>False after a logout, when the slots belong to another child.</summary>
    private bool pIsPlaying => mChild == LoginManager.pChildID && mChild == UserInfo.pInstance?.UserID;

    static UIMain() => Stage.Resetting += mUnkept.Clear;

    /// <summary>Saves all pages that have unsaved changes.</summary>
    public void KeepAll()
    {
        foreach (var page in mUnkept.ToArray())
            Keep(page);
    }

    /// <summary>
    /// Puts a page on the easel, or instead of it the one that the child has left unfinished. A lesson is about its own page.
    /// </summary>
    public IEnumerator ShowPage(DEZidaz.Content.Asset page, PairData? record)
    {
        pPage = null;
        mRecord = record;
        pState = WidgetState.NOT_INTERACTIVE;
        var latest = Clock.Game + LoadTimeout;
        while (!ImageData.IsReady(Drawings) && Clock.Game < latest)
            yield return null;
        if (
            record?.GetStringValue(UnfinishedKey, "")?.Split(' ', 2) is [var slot, var url]
            && int.TryParse(slot, CultureInfo.InvariantCulture, out var number)
            && (!Map.pIsLesson || url == page.Url)
        )
            yield return Reopen(number, url);
        if (pPage == null)
        {
            page.pTexture!.Name = page.Url ?? "";
            SetUpContent(page.pTexture);
        }
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Called when the picture is finished: saves it and keeps it on the wall.</summary>
    public void OnNext()
    {
        ResetTool();
        // The child may have thrown it away in the gallery, and finished it all the same.
        if (pPage!.pSlot >= 0 && ImageData.GetSlotState(Drawings, pPage.pSlot) != ImageData.SlotState.USED)
            KeepLater(pPage, 0);
        mIsHung = true;
        KeepAll();
        pIsFinished = true;
        _NextButton.pState = WidgetState.DISABLED;
        _EraserButton.pState = WidgetState.DISABLED;
        Finish();
    }

    /// <summary>Moves the picture to the frame that the child has chosen; -1 means that it chose none.</summary>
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

    /// <summary>Deletes a picture, along with its unsaved changes.</summary>
    public static void TakeDown(int slot)
    {
        mUnkept.FindAll(page => page.pSlot == slot).ForEach(GiveUp);
        ArtWorkData.DeleteSlot(slot);
    }

    /// <summary>
    /// Frees a slot. The picture that hangs there is replaced; one that hasn't been saved there yet, so that nobody has seen it, gets
    /// another slot.
    /// </summary>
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

    /// <summary>Leaves the picture on the wall and starts a new sheet of the same page.</summary>
    private void LeaveOnWall()
    {
        KeepAll();
        Finish();
        PutOnEasel(pPage!.MakeClean(_UndoBufferCount));
    }

    /// <summary>
    /// Forgets the unfinished page if it is the one on the easel. After work on a picture from the wall, another page may still be
    /// unfinished.
    /// </summary>
    private void Finish()
    {
        if (mRecord?.GetStringValue(UnfinishedKey, "") == Describe(pPage!))
            mRecord.SetValueAndSave(UnfinishedKey, "");
    }

    /// <summary>Format of the record about the unfinished page: its slot and its address.</summary>
    private static string Describe(PaintPage page) => $"{page.pSlot} {page.mPaintData.mTemplateTextureName}";

    private void InitPictures()
    {
        if (mPainter != mChild)
            mUnkept.Clear();
        mPainter = mChild;
        ImageData.Init(Drawings, MostPictures);
        ImageData.Init(ImageData.IMAGE_TYPE_DRAWING_COLOR, MostPictures);
    }

    /// <summary>Puts a picture from the wall back on the easel. The page that was there keeps its own slot.</summary>
    private IEnumerator TakeFromWall(int slot)
    {
        if (slot == pPage?.pSlot || ImageData.GetImage(Drawings, slot)?.TemplateName is not { } url)
            yield break;
        pState = WidgetState.NOT_INTERACTIVE;
        yield return Reopen(slot, url);
        pState = WidgetState.INTERACTIVE;
    }

    /// <summary>Loads a saved page and shows it. The easel stays as it is if the page can't be loaded.</summary>
    private IEnumerator Reopen(int slot, string url)
    {
        if (mUnkept.Find(one => one.Occupies(slot)) is { } unkept)
        {
            Show(unkept);
            yield break;
        }
        var latest = Clock.Game + LoadTimeout;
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
        // The slot may hold another picture by now.
        if (isThere != true || page.mPaintData.mTemplateTextureName != url)
            yield break;
        if (page.mPaintData.mDecals.Count > 0)
            page.RegenerateDecalLayer();
        Show(page);
    }

    /// <summary>Schedules a save after the given pause, but no later than <see cref="LongestWait"/> after the first change.</summary>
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

    /// <summary>Saves the pages that are due. Called in every tick.</summary>
    private void KeepSoon()
    {
        // While a sticker is being moved, it is missing from the page.
        if (mUnkept.Count == 0 || mIsDrawing || mHeld != null)
            return;
        foreach (var page in mUnkept.ToArray())
            if (Clock.Game >= page.pKeepAt)
                Keep(page);
    }

    /// <summary>Sends a page to the server, if it has changed since the last time.</summary>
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
        if (page == pPage && !mIsHung && page.pIsClean)
        {
            TakeBlankDown(page);
            return;
        }
        page.pIsSent = true;
        page.mPaintData.mFinalTexture = page.GenerateFinalTexture(ImageData.GetImageName(Drawings, page.pSlot));
        page.mPaintData.SaveData(page.pSlot, isKept => OnKept(page, isKept));
    }

    /// <summary>Frees the slot of a page on which the child has taken everything back, so that no blank sheet hangs on the wall.</summary>
    private void TakeBlankDown(PaintPage page)
    {
        Finish();
        GiveUp(page);
        ArtWorkData.DeleteSlot(page.pSlot);
        page.pSlot = -1;
    }

    /// <summary>Returns a slot that is free on the server and not taken by an unsaved page either.</summary>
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
        // Another picture may have taken its slot in the meantime.
        if (!mUnkept.Contains(page))
            return;
        if (!isKept)
            KeepLater(page, RetryPause);
        else if (page.pIsSent)
            GiveUp(page);
    }

    /// <summary>
    /// Takes a page off the list of unsaved ones, because it is saved or not wanted any more, and frees its earlier slots.
    /// </summary>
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

    /// <summary>Saves everything when the screen closes. What fails is retried in the background while the child plays elsewhere.</summary>
    private void Leave()
    {
        KeepLast();
        if (mUnkept.Count > 0)
            RoutineRunner.RunRoutine(KeepAway());
    }

    /// <summary>Saves all changes at once, also a stroke as far as it has come.</summary>
    private void KeepLast()
    {
        if (mIsDrawing)
            KeepLater(pPage!, 0);
        foreach (var page in mUnkept.ToArray())
            Keep(page, isLast: true);
    }

    /// <summary>
    /// Routine (a coroutine) that retries failed saves with exponential back-off, until the child comes back or logs out.
    /// </summary>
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
