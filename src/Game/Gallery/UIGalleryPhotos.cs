namespace DEZidaz;

/// <summary>Debug screen for choosing a picture, which is then shown in a frame.</summary>
public class UIGalleryPhotos : UI
{
    public UIWidget _BtnChoose;
    public UIWidget _Frame;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        PhotoManager.cameraTextureLoaded += Hang;
    }

    protected override void OnDestroy()
    {
        PhotoManager.cameraTextureLoaded -= Hang;
        base.OnDestroy();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnChoose)
            PhotoManager.OpenCameraView();
    }

    private void Hang(string name, Texture photo) => _Frame.pTexture = photo;
}
