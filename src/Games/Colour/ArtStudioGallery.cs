namespace ZVQMiniGames.ArtStudio;

using DEZidaz.ImageData;
using DEZidaz.Tween;

/// <summary>
/// Screen with the child's paintings, in frames on the other wall of the hut. A picture can be enlarged, deleted, or taken back to the
/// easel.
/// </summary>
public class ArtStudioGallery : UI
{
    private const string Drawings = ImageData.IMAGE_TYPE_DRAWING;

    public ArtStudioGalleryMenu _Menu;
    public UIWidget _ScrollLeftButton;
    public UIWidget _ScrollRightButton;
    public UIWidget _DeleteButton;
    public UIWidget _PaintButton;
    public UIWidget _CloseDisplayBtn;
    public EnlargedPictureWidget _EnlargedPictureWidget;
    public LocaleString _DeleteText = new("Do you want to throw this picture away?");
    public LocaleString _SaveConfirmationText = new("Should we hang your picture here?");
    public SoundClip? _GreetingVO;
    public SoundClip? _ChooseVO;
    public SoundClip? _SaveVO;
    public SoundClip? _DeleteVO;
    public SoundClip? _SaveSFX;
    public SoundClip? _DeleteSFX;

    /// <summary>Number of frames on the wall; more are added when they are full.</summary>
    public int _MaxSlots = 12;

    /// <summary>
    /// Called with the frame that the child chooses for its picture, or -1 if it chooses none. Null while it isn't choosing.
    /// </summary>
    private Action<int>? OnSaveAction;

    /// <summary>Frame in which the picture on the easel already hangs, or -1.</summary>
    private int mOwnSlot;

    public Action? OnGalleryClosed { get; set; }

    /// <summary>Called with the frame of a picture that the child wants to continue.</summary>
    public Action<int>? OnPictureTaken { get; set; }

    private bool mSavingMode => OnSaveAction != null;

    /// <param name="own">Frame of the picture on the easel, which scrolls into view. If negative, the last picture does.</param>
    public void Open(int own)
    {
        mOwnSlot = own;
        Owner.Active = true;
        HideEnlargedWidget();
        var last = Array.FindLastIndex(ImageData.GetImageList(Drawings) ?? [], slot =>
            slot is { pSlotState: not ImageData.SlotState.FREE }
        );
        // There is always an empty frame for the next picture.
        _Menu.InitMenuSlots(
            Math.Max(_MaxSlots, (last + 1 + _Menu._ScrollSpeed) / _Menu._ScrollSpeed * _Menu._ScrollSpeed)
        );
        _Menu.ShowSlot(Math.Max(own < 0 ? last : own, 0));
        Speech.Say(_GreetingVO);
    }

    /// <summary>The next frame that is tapped receives the picture on the easel.</summary>
    public void GetSavingSlot(Action<int> onChosen)
    {
        OnSaveAction = onChosen;
        Speech.Say(_ChooseVO);
    }

    /// <summary>Returns the button that leads back to the easel or closes the enlarged picture.</summary>
    public SceneObject FindWayOut() => _EnlargedPictureWidget.pVisible ? _CloseDisplayBtn.Owner : _BackButton!.Owner;

    public void CloseGallery()
    {
        OnSaveAction?.Invoke(-1);
        OnSaveAction = null;
        HideEnlargedWidget();
        _Menu.GiveBack();
        Owner.Active = false;
        OnGalleryClosed?.Invoke();
    }

    public void RefreshSlot(int slot) => _Menu.RefreshSlot(slot);

    public void OnSaveConfirmed()
    {
        Effects.Play(_SaveSFX);
        var save = OnSaveAction;
        OnSaveAction = null;
        save?.Invoke(_Menu.pSelectedSlotIndex);
        DeselectWidget();
    }

    public void OnSaveDenied() => DeselectWidget();

    protected override void Update()
    {
        base.Update();
        _ScrollLeftButton.pVisible = _Menu.CanScroll(-1);
        _ScrollRightButton.pVisible = _Menu.CanScroll(1);
    }

    protected override void OnPressRepeated(UIWidget widget)
    {
        base.OnPressRepeated(widget);
        if (widget == _ScrollLeftButton)
            _Menu.PerformScroll(-1);
        else if (widget == _ScrollRightButton)
            _Menu.PerformScroll(1);
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
            CloseGallery();
        else if (widget == _CloseDisplayBtn || widget == _EnlargedPictureWidget)
            HideEnlargedWidget();
        else if (widget == _DeleteButton)
            GameUtilities.Ask(this, _DeleteText.GetLocalizedString(), Delete, voice: _DeleteVO);
        else if (widget == _PaintButton)
        {
            var slot = _Menu.pSelectedSlotIndex;
            CloseGallery();
            OnPictureTaken?.Invoke(slot);
        }
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget is not GallerySlot slot)
            return;
        if (mSavingMode)
        {
            // A frame whose picture is still loading isn't empty.
            var isFree = ImageData.IsFree(Drawings, _Menu.pSelectedSlotIndex) || _Menu.pSelectedSlotIndex == mOwnSlot;
            GameUtilities.Ask(
                this,
                (isFree ? _SaveConfirmationText : _DeleteText).GetLocalizedString(),
                OnSaveConfirmed,
                OnSaveDenied,
                voice: isFree ? _SaveVO : _DeleteVO
            );
        }
        else if (!slot.pIsEmpty)
            ShowEnlargedWidget(slot);
    }

    private void Delete()
    {
        if (_Menu.pSelectedWidget is not GallerySlot slot)
            return;
        Effects.Play(_DeleteSFX);
        UIMain.TakeDown(_Menu.pSelectedSlotIndex);
        // Empty the frame at once, while the server is still deleting the picture.
        slot.Show(null, _Menu._EmptySlotTexture);
        HideEnlargedWidget();
    }

    private void DeselectWidget() => _Menu.pSelectedWidget = null;

    private void ShowEnlargedWidget(GallerySlot slot)
    {
        _EnlargedPictureWidget.pTexture = slot.pTexture;
        _EnlargedPictureWidget.pVisible = true;
        _EnlargedPictureWidget.SetWidgetExclusive(true);
        _DeleteButton.pVisible = true;
        _PaintButton.pVisible = true;
        _CloseDisplayBtn.pVisible = true;
        _Menu.pState = WidgetState.NOT_INTERACTIVE;
        Tween.ScaleTo(
            _EnlargedPictureWidget.Owner,
            new Vector3(.4f),
            Vector3.One,
            new TweenParam(.35f, EaseType.EaseOutBack)
        );
    }

    private void HideEnlargedWidget()
    {
        if (_EnlargedPictureWidget.pVisible)
            _EnlargedPictureWidget.SetWidgetExclusive(false);
        _EnlargedPictureWidget.pVisible = false;
        _DeleteButton.pVisible = false;
        _PaintButton.pVisible = false;
        _CloseDisplayBtn.pVisible = false;
        _Menu.pState = WidgetState.INTERACTIVE;
        DeselectWidget();
    }
}
