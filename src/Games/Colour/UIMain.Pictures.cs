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
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING, UnfinishedKey = "Studio_Unfinished";

    /// <summary>Seconds: from the last touch until the page is kept, until another try, and for the child's list of pictures.</summary>
    private const float KeepPause = .5f, RetryPause = 4, Patience = 5;

    public int _MaxSlots = 48;
    public SoundClip? _FullVO;

    private int mSlot = -1;
    private bool mIsDirty;
    private double mChangedAt;
    private PairData? mRecord;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Keep();
    }

    /// <summary>All that was painted is on its way home.</summary>
    public void Keep()
    {
        if (!mIsDirty || pPage == null || !ImageData.IsReady(Drawings)) return;
        if (mSlot < 0)
        {
            // The last slot is for who paints on with a full gallery.
            mSlot = Math.Min(ImageData.GetNextFreeSlotIndex(Drawings), _MaxSlots);
            mRecord?.SetValueAndSave(UnfinishedKey, $"{mSlot} {pPage.pArtWork.mTemplateTextureName}");
        }
        pPage.pArtWork.mFinalTexture = pPage.GenerateFinalTexture(ImageData.GetImageName(Drawings, mSlot));
        mIsDirty = !pPage.pArtWork.SaveData(mSlot, OnKept);
        if (mIsDirty) mChangedAt = Clock.Game;
    }

    /// <summary>The picture hangs on the wall. If there is no nail left, the child may take another one off first.</summary>
    public IEnumerator Finish()
    {
        Keep();
        if (mSlot == _MaxSlots)
        {
            pState = WidgetState.NOT_INTERACTIVE;
            _GalleryUI.Open(_FullVO);
            yield return Wait.While(() => _GalleryUI.Owner.Active);
            if (ImageData.GetNextFreeSlotIndex(Drawings) is var free && free < _MaxSlots)
            {
                (mSlot, mIsDirty) = (free, true);
                Keep();
                ArtWorkData.DeleteSlot(_MaxSlots);
            }
        }
        pIsFinished = true;
        mRecord?.SetValueAndSave(UnfinishedKey, "");
    }

    private void InitPictures()
    {
        ImageData.Init(Drawings, _MaxSlots + 1);
        ImageData.Init(ImageData.IMAGE_TYPE_DRAWING_COLOR, _MaxSlots + 1);
    }

    private void KeepSoon()
    {
        if (mIsDirty && mStrokes.Count == 0 && mHeld == null && Clock.Game - mChangedAt >= KeepPause) Keep();
    }

    private void OnKept(bool isKept)
    {
        // Who has left the hut meanwhile keeps the last strokes, too.
        if (this == null) Keep();
        else if (!isKept) (mIsDirty, mChangedAt) = (true, Clock.Game + RetryPause);
    }

    /// <summary>Puts a page on the easel, or the one that the child hasn't finished, whichever it was.</summary>
    public IEnumerator ShowPage(DEZidaz.Content.Asset page, PairData? record)
    {
        (pPage, mRecord, mSlot, mIsDirty, pState) = (null, record, -1, false, WidgetState.NOT_INTERACTIVE);
        var latest = Clock.Game + Patience;
        while (!ImageData.IsReady(Drawings) && Clock.Game < latest) yield return null;
        if (record?.GetStringValue(UnfinishedKey, "")?.Split(' ', 2) is [var slot, var url] && int.TryParse(slot, CultureInfo.InvariantCulture, out var number) && ImageData.GetSlotState(Drawings, number) != ImageData.SlotState.FREE)
        {
            bool? isThere = null;
            var left = new DEZidaz.Content.Asset { AssetType = nameof(AssetType.Image), Url = url };
            left.LoadAsset((_, _, isLoaded) => isThere = isLoaded, null);
            while (isThere == null && Clock.Game < latest) yield return null;
            if (left.pTexture != null)
            {
                SetUpContent(left.pTexture, url);
                isThere = null;
                pPage!.pArtWork.LoadData(number, isLoaded => isThere = isLoaded);
                while (isThere == null && Clock.Game < latest) yield return null;
                if (isThere == true)
                {
                    mSlot = number;
                    if (pPage.pArtWork.mDecals.Count > 0) pPage.pArtWork.RegenerateDecalLayer(pPage.pDecalLayer);
                    ShowDecals();
                    (_NextButton.pState, pState) = (WidgetState.INTERACTIVE, WidgetState.INTERACTIVE);
                    yield break;
                }
            }
        }
        SetUpContent(page.pTexture!, page.Url ?? "");
        pState = WidgetState.INTERACTIVE;
    }
}
