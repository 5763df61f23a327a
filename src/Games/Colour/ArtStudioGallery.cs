namespace ZVQMiniGames.ArtStudio;

using System.Collections;
using DEZidaz.ImageData;
using DEZidaz.Tween;

/// <summary>The hut's other wall: all that the child has painted, the newest first.</summary>
public class ArtStudioGallery : UI
{
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING;

    public GallerySlot[] _Slots;
    public UIWidget _ScrollLeftButton, _ScrollRightButton, _DeleteButton, _CloseDisplayBtn;
    public EnlargedPictureWidget _EnlargedPictureWidget;
    public LocaleString _DeleteText = new("Shall this picture go away?");
    public SoundClip? _DeleteVO, _PageSFX, _DeleteSFX;

    private int mFirst;
    private GallerySlot? mSelected;

    public Action? OnGalleryClosed { get; set; }

    private int Count => ImageData.GetSavedImageCount(Drawings);

    public void Open(SoundClip? greeting)
    {
        Owner.Active = true;
        HideEnlargedWidget();
        ShowFrom(0);
        Speech.Say(greeting);
    }

    /// <summary>The button that leads back to the easel, or out of a large picture.</summary>
    public SceneObject FindWayOut() => mSelected != null ? _CloseDisplayBtn.Owner : _BackButton!.Owner;

    public void CloseGallery()
    {
        HideEnlargedWidget();
        foreach (var slot in _Slots) slot.GiveBack();
        Owner.Active = false;
        OnGalleryClosed?.Invoke();
    }

    public void OnDeleteConfirmed()
    {
        if (mSelected == null) return;
        Effects.Play(_DeleteSFX);
        ArtWorkData.DeleteSlot(mSelected.pSlot);
        // It is gone from the wall at once; the server hears of it meanwhile.
        mSelected.Show(-1);
        HideEnlargedWidget();
    }

    public void OnDeleteDenied() { }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton) CloseGallery();
        else if (widget == _ScrollLeftButton) ShowFrom(mFirst - _Slots.Length);
        else if (widget == _ScrollRightButton) ShowFrom(mFirst + _Slots.Length);
        else if (widget is GallerySlot { pIsEmpty: false } slot) ShowEnlargedWidget(slot);
        else if (widget == _CloseDisplayBtn || widget == _EnlargedPictureWidget) HideEnlargedWidget();
        else if (widget == _DeleteButton && mSelected != null)
        {
            GameUtilities.DisplayGenericDB("PfUIGenericDB", _DeleteText.GetLocalizedString(), "", Owner, "", nameof(OnDeleteConfirmed), nameof(OnDeleteDenied), "", true);
            Speech.Say(_DeleteVO);
        }
    }

    private void ShowFrom(int first)
    {
        if (first != mFirst) Effects.Play(_PageSFX);
        mFirst = Math.Clamp(first, 0, Math.Max(0, Count - 1) / _Slots.Length * _Slots.Length);
        foreach (var (i, frame) in _Slots.Index())
        {
            frame.Show(mFirst + i < Count ? ImageData.GetSlotIndexFromSequentialIndex(Drawings, Count - 1 - mFirst - i) : -1);
            if (frame.pSlot >= 0) StartRoutine(Load(frame));
        }
        _ScrollLeftButton.pVisible = mFirst > 0;
        _ScrollRightButton.pVisible = mFirst + _Slots.Length < Count;
    }

    /// <summary>A picture that is still on its way home belongs to others until it is there.</summary>
    private static IEnumerator Load(GallerySlot frame)
    {
        var slot = frame.pSlot;
        while (ImageData.GetSlotState(Drawings, slot) == ImageData.SlotState.SAVE_PENDING) yield return null;
        ImageData.LoadImage(Drawings, slot, result =>
        {
            if (frame != null && frame.pSlot == slot) frame.Show(result.pImage);
        });
    }

    private void ShowEnlargedWidget(GallerySlot slot)
    {
        mSelected = slot;
        (_EnlargedPictureWidget.pTexture, _EnlargedPictureWidget.pVisible) = (slot.pTexture, true);
        _EnlargedPictureWidget.SetWidgetExclusive(true);
        (_DeleteButton.pVisible, _CloseDisplayBtn.pVisible) = (true, true);
        Tween.ScaleTo(_EnlargedPictureWidget.Owner, new Vector3(.4f), Vector3.One, new TweenParam(.35f, EaseType.EaseOutBack));
    }

    private void HideEnlargedWidget()
    {
        mSelected = null;
        if (_EnlargedPictureWidget.pVisible) _EnlargedPictureWidget.SetWidgetExclusive(false);
        (_EnlargedPictureWidget.pVisible, _DeleteButton.pVisible, _CloseDisplayBtn.pVisible) = (false, false, false);
    }
}
