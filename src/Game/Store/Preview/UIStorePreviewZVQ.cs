/*
 * Points the preview camera at the part of an avatar that the current item dresses, and lets two
 * buttons zoom in and out. PreviewItemReady stores the item's part type in mPartType, where an
 * empty string means there is nothing to zoom to. SetZoomButtonsStatus reads the camera's own
 * state, so it has to run after each zoom or reset.
 */
namespace DEZidaz.Store;

/// <summary>Preview in use: the camera zooms in on the part of the avatar that an item dresses.</summary>
public class UIStorePreviewZVQ : UIStorePreview
{
    /// <summary>Only visible while <see cref="_BtnZoomOut"/> isn't, so both can be in the same place.</summary>
    public UIButton? _BtnZoomIn;
    public UIButton? _BtnZoomOut;

    protected string mPartType = "";

    [NotInScene]
    public ObjectCameraZoom? pObjectCameraZoom { get; set; }

    private Transform? Figure => mAvatarPreview.OrNull()?.pPreviewAvatar.OrNull()?.Transform;

    private bool IsFigure => mCurPreviewCategory == StorePreviewCategory.Avatar && Figure != null;

    public override void PreviewItemReady(StorePreviewCategory category, StorePreviewPage page)
    {
        base.PreviewItemReady(category, page);
        if (pObjectCameraZoom == null)
            return;
        // The part type is only looked up for an avatar item with a figure present; any other item
        // leaves it empty and resets the camera.
        mPartType = IsFigure ? AvatarData.GetItemPartType(page.pCurrentItemData!) : "";
        if (mPartType.Length > 0)
            pObjectCameraZoom.DoZoomInOut(true, Figure, mPartType);
        else
            pObjectCameraZoom.ResetCamera(false);
        SetZoomButtonsStatus();
    }

    public override void ClearPreview()
    {
        base.ClearPreview();
        mPartType = "";
        if (pObjectCameraZoom != null)
            pObjectCameraZoom.ResetCamera(false);
        SetZoomButtonsStatus();
    }

    public void SetZoomButtonsStatus()
    {
        if (pObjectCameraZoom == null)
            return;
        Show(_BtnZoomIn, !pObjectCameraZoom.pZoomedIn);
        Show(_BtnZoomOut, pObjectCameraZoom.pZoomedIn);

        void Show(UIButton? button, bool canBeUsed)
        {
            if (button == null)
                return;
            // Without a part type both buttons are hidden, whichever way the camera is zoomed.
            button.pVisible = canBeUsed && mPartType.Length > 0;
            button.pState = canBeUsed ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        }
    }

    protected override void OnInitialize()
    {
        pObjectCameraZoom = _Camera == null ? null : _Camera.Owner.Get<ObjectCameraZoom>();
        base.OnInitialize();
        SetZoomButtonsStatus();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        // The figure is checked again because it may have gone since the item was shown.
        if (pObjectCameraZoom == null || !IsFigure || mPartType.Length == 0)
            return;
        if (widget == _BtnZoomIn)
            pObjectCameraZoom.DoZoomInOut(true, Figure, mPartType);
        else if (widget == _BtnZoomOut)
            pObjectCameraZoom.DoZoomInOut(false, Figure, mPartType);
        SetZoomButtonsStatus();
    }
}
