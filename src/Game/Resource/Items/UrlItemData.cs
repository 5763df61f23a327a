/*
 * Requests the files of one list item and counts the responses until the widget can be filled.
 * LoadResource starts the count, LoadAssetData has each asset with an address call LoadAsset, and
 * each response, failures included, goes to both assets, which recognize their own by address, and
 * then to CountFinished. OnAllDownloaded needs _Widget to be set by then and returns without
 * effect otherwise.
 */
namespace DEZidaz;

/// <summary>Loads the image and voice-over of a list item from separate files, and shows the item once both have responded.</summary>
public class UrlItemData
{
    public TextureData _ItemTextureData = new();
    public AudioData _ItemRollOverVOData = new();
    public UIWidget? _Widget;

    protected WidgetState mWidgetState = WidgetState.INTERACTIVE;

    private int mFinished;
    private int mAssetCount;

    public UrlItemData() { }

    public UrlItemData(string tn, string sn)
    {
        _ItemTextureData.Init(tn);
        _ItemRollOverVOData.Init(sn);
    }

    public bool pIsReady { get; set; }
    public Texture? pIconTexture => _ItemTextureData._Texture;
    public SoundClip? pRollOverVO => _ItemRollOverVOData._Clip;

    public virtual void OnAllDownloaded()
    {
        if (_Widget == null)
            return;
        BundleItemData.Fill(_Widget, pIconTexture, pRollOverVO, mWidgetState);
        pIsReady = true;
        _Widget.pVisible = true;
        ShowLoadingWidget(false);
    }

    public virtual void OnAssetLoadProgress(string inURL, float inProgress) { }

    /// <summary>
    /// Passes null, so a missing file is counted and the item appears without it.
    /// </summary>
    public virtual void OnAssetLoadFailed(string inURL) => OnAssetLoaded(inURL, null);

    public virtual void OnAssetLoaded(string inURL, object? inObject)
    {
        _ItemTextureData.OnAssetLoaded(inURL, inObject);
        _ItemRollOverVOData.OnAssetLoaded(inURL, inObject);
        CountFinished();
    }

    public virtual void LoadResource()
    {
        // Cached files respond immediately, so the count starts at 1 until all have been requested.
        pIsReady = false;
        mFinished = 0;
        mAssetCount = 1;
        ShowLoadingWidget(true);
        LoadAssetData();
        // Only the starting 1 means that no asset had an address, so there is nothing to wait for
        // and OnAllDownloaded isn't called. If both files were cached, mAssetCount is 3 and
        // mFinished 2, and this call brings it to 3.
        if (mAssetCount > 1)
        {
            CountFinished();
            return;
        }
        pIsReady = true;
        ShowLoadingWidget(false);
    }

    public virtual void ShowLoadingWidget(bool show) { }

    public virtual void LoadAssetData()
    {
        _ItemTextureData.LoadAsset(this, "Image");
        _ItemRollOverVOData.LoadAsset(this, "Sound");
    }

    public void LoadAsset(string inURL, string inType)
    {
        // Raised before the request: a cached file responds within Load, and mFinished would
        // otherwise reach 1 while mAssetCount is still 1, finishing too early.
        mAssetCount++;
        ResourceManager.Load(
            inURL,
            (address, loadEvent, progress, loaded, _) =>
            {
                if (loadEvent == ResourceLoadEvent.PROGRESS)
                    OnAssetLoadProgress(address, progress);
                else if (loadEvent == ResourceLoadEvent.COMPLETE)
                    OnAssetLoaded(address, loaded);
                else if (loadEvent == ResourceLoadEvent.ERROR)
                    OnAssetLoadFailed(address);
            },
            inType == "Sound" ? ResourceType.AUDIO : ResourceType.IMAGE
        );
    }

    private void CountFinished()
    {
        if (++mFinished == mAssetCount)
            OnAllDownloaded();
    }
}
