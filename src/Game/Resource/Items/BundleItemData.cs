/*
 * Counts the archives requested for one list item against those that have responded, and fills the
 * widget when the two numbers meet. LoadResource lets the image and the voice-over register their
 * archives through LoadBundle; each response, good or bad, goes through OnBundleReady to both of
 * them and then to CountFinished. The widget has to be set in pWidget before the last response, or
 * OnAllDownloaded does nothing.
 */
namespace DEZidaz;

/// <summary>Loads the image and voice-over of a list item from archives, and shows the item once all have responded.</summary>
public class BundleItemData
{
    public ItemTextureResData _ItemTextureData = new();
    public ItemAudioResData _ItemRVOData = new();
    public List<string> _BundleNames = [];

    /// <summary>True if the widget takes the size of its image.</summary>
    public bool mMakePixelPerfect;

    private bool mIsLoadCalled;
    /// <summary>
    /// Archives requested, plus 1 for LoadResource itself; -1 until the first request.
    /// </summary>
    private int mBundleCount = -1;
    private int mFinished;

    public BundleItemData()
        : this("", "") { }

    public BundleItemData(string tn, string sn)
    {
        _ItemTextureData.Init(tn);
        _ItemRVOData.Init(sn);
    }

    public bool pIsReady { get; protected set; }
    public UIWidget? pWidget { get; set; }
    public Texture? _IconTexture => _ItemTextureData._Texture;
    public SoundClip? _Dlg => _ItemRVOData._Clip;

    public virtual bool IsDownloaded() => mBundleCount != -1;

    public virtual void OnAllDownloaded()
    {
        if (pWidget == null)
            return;
        Fill(pWidget, _IconTexture, _Dlg, WidgetState.INTERACTIVE);
        if (mMakePixelPerfect && _IconTexture != null && pWidget._RawImageBackground != null)
            pWidget._RawImageBackground.Rect.SizeDelta = new Vector2(_IconTexture.Width, _IconTexture.Height);
        pWidget.Owner.Name = _ItemTextureData._ResName;
        pIsReady = true;
        pWidget.pVisible = true;
    }

    public virtual void OnBundleProgress(string inURL, float inProgress) { }

    /// <summary>
    /// A failed archive counts as a response, so the item still appears, without that asset.
    /// </summary>
    public virtual void OnBundleError(string inURL) => OnBundleReady(inURL, null);

    public virtual void OnBundleReady(string inURL, Archive? inBundle)
    {
        // Both get each archive and pick out their own by address, so one archive can serve image
        // and voice-over.
        _ItemTextureData.OnBundleReady(inURL, inBundle);
        _ItemRVOData.OnBundleReady(inURL, inBundle);
        CountFinished();
    }

    /// <summary>
    /// BundleLoader checks this so that an item is requested only the first time it comes into
    /// view.
    /// </summary>
    public virtual bool IsNotLoaded() => !mIsLoadCalled;

    public virtual void LoadResource()
    {
        // Cached archives respond immediately, so the count starts at 1 until all have been requested.
        pIsReady = false;
        mIsLoadCalled = true;
        mFinished = 0;
        mBundleCount = 1;
        _BundleNames.Clear();
        _ItemTextureData.LoadBundle(this);
        _ItemRVOData.LoadBundle(this);
        // Still 1 means that neither asset has an archive: the item is ready, but OnAllDownloaded
        // isn't called. With two cached archives, the count is 3 and mFinished already 2, so
        // CountFinished completes it here.
        if (mBundleCount == 1)
            pIsReady = true;
        else
            CountFinished();
    }

    /// <summary>Requests another archive for this item, unless it has already been requested.</summary>
    public void LoadBundle(string inName)
    {
        if (_BundleNames.Contains(inName))
            return;
        // Name and count are recorded before the request, since a cached archive calls back from
        // within Load.
        _BundleNames.Add(inName);
        mBundleCount = Math.Max(mBundleCount, 0) + 1;
        ResourceManager.Load(
            inName,
            (address, loadEvent, progress, loaded, _) =>
            {
                if (loadEvent == ResourceLoadEvent.PROGRESS)
                    OnBundleProgress(address, progress);
                else if (loadEvent == ResourceLoadEvent.COMPLETE)
                    OnBundleReady(address, loaded as Archive);
                else if (loadEvent == ResourceLoadEvent.ERROR)
                    OnBundleError(address);
            },
            ResourceType.ASSET_BUNDLE
        );
    }

    /// <summary>Hook for subclasses that copy more than the names.</summary>
    public virtual void CopyData(BundleItemData inData) { }

    public virtual void InstanceData() { }

    public virtual void ReleaseData() { }

    public virtual void ShowLoadingItem(bool inShow) { }

    internal static void Fill(UIWidget widget, Texture? picture, SoundClip? voice, WidgetState state)
    {
        widget.pTexture = picture;
        widget.pState = state;
        widget.SpeakUnderPointer(voice);
    }

    private void CountFinished()
    {
        if (++mFinished == mBundleCount)
            OnAllDownloaded();
    }
}
