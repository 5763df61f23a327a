namespace DEZidaz;

/// <summary>Base class for an asset of a list item that is loaded from a file of its own.</summary>
public abstract class AssetData
{
    public string _ResName = "";
    public string _ResUrl = "";
    public object? _ResObject;
    public Action<AssetData>? _Callback;

    public void Init(Action<AssetData>? inCallback, string? inURL)
    {
        _Callback = inCallback;
        Init(inURL);
    }

    public virtual void Init(string? inURL)
    {
        _ResUrl = "";
        _ResObject = null;
        if (string.IsNullOrEmpty(inURL))
        {
            ZVDebug.LogError("=====  Empty URL   =====");
            return;
        }
        _ResUrl = inURL;
        _ResName = inURL[(inURL.LastIndexOf('/') + 1)..];
    }

    public virtual void LoadAsset(UrlItemData inItem, string inType)
    {
        if (_ResUrl.Length > 0)
            inItem.LoadAsset(_ResUrl, inType);
    }

    /// <summary>Called when a file has been loaded. Returns true if it belongs to this asset.</summary>
    public virtual bool OnAssetLoaded(string inURL, object? inObject)
    {
        var isOwn = _ResUrl.Length > 0 && ResourceManager.Compare(inURL, _ResUrl) && StageObject.IsGone(_ResObject);
        if (isOwn && inObject is not null)
        {
            _ResObject = inObject;
            LoadContent(inObject);
        }
        _Callback?.Invoke(this);
        return isOwn;
    }

    public virtual void LoadContent(object? inObject) { }

    protected T? Take<T>(object? loaded)
        where T : Asset
    {
        if (loaded is T asset)
        {
            asset.Name = _ResName;
            return asset;
        }
        ZVDebug.LogError(loaded is null ? "Loaded object is null" : "Obj is not convertible to " + typeof(T).Name);
        return null;
    }
}
