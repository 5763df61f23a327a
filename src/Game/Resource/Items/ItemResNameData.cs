/*
 * Splits the path of an asset into archive and name, and takes the asset out of the archive once
 * it arrives. Init comes first; then LoadData requests the archive by itself, or LoadBundle has a
 * BundleItemData request it along with others. An archive that arrives either way is passed to
 * OnBundleReady, where LoadRes, overridden per asset type, extracts the object, and _Callback
 * hears of it.
 */
namespace DEZidaz;

/// <summary>Asset of a list item in an archive. Its path is "RS_SHARED/Icons/Star", or "Icons/Star" in the default location.</summary>
public class ItemResNameData
{
    private const string Nothing = "NULL";

    public string _ResFullName = "";
    public string _ResName = "";
    public string _ResBundleName = "";
    public Asset? _ResObject;
    public string _Location = "RS_DATA/";
    public Archive? _Bundle;
    public ItemResEventHandler? _Callback;

    private bool mIsLoaded;

    public void Init(ItemResEventHandler? inCallback, string? inPath)
    {
        _Callback = inCallback;
        Init(inPath);
    }

    public void Init(ItemResEventHandler? inCallback, string? inPath, string inLocation)
    {
        _Callback = inCallback;
        Init(inLocation, inPath);
    }

    public void Init(string inLocation, string? inPath)
    {
        _ResObject = null;
        _Location = inLocation;
        Init(inPath);
    }

    public virtual void Init(string? inPath)
    {
        _ResBundleName = "";
        _ResObject = null;
        // An empty path has nothing to wait for, so it counts as loaded at once.
        mIsLoaded = string.IsNullOrEmpty(inPath);
        if (mIsLoaded)
            return;
        // With the default location, "Icons/Star" gives the archive "RS_DATA/Icons" and the name
        // "Star". Any number of parts other than two or three leaves both empty, so nothing is
        // requested; only "NULL" does so without an error.
        _ResFullName = inPath!;
        (_Location, _ResBundleName, _ResName) = inPath!.Split('/') switch
        {
            [var location, var archive, var asset] => (location, $"{location}/{archive}", asset),
            [var archive, var asset] => (_Location, _Location + archive, asset),
            _ => (_Location, "", ""),
        };
        if (_ResBundleName.Length == 0 && inPath != Nothing)
            ZVDebug.LogError("Invalid resource " + inPath);
    }

    public virtual void LoadData()
    {
        if (_ResBundleName.Length == 0)
            return;
        // Keeps the requested address: if Init sets another path meanwhile, OnBundleReady sees
        // that the late archive isn't its own.
        var address = _ResBundleName;
        ResourceManager.Load(
            address,
            Loaded<Archive>.Then(archive =>
            {
                if (archive != null)
                    OnBundleReady(address, archive);
                else
                    _Callback?.Invoke(this);
            }),
            ResourceType.ASSET_BUNDLE
        );
    }

    public virtual void LoadBundle(BundleItemData inItem)
    {
        if (_ResBundleName.Length > 0)
            inItem.LoadBundle(_ResBundleName);
    }

    /// <summary>Called when an archive has been loaded. Returns true if it belongs to this asset.</summary>
    public virtual bool OnBundleReady(string inURL, Archive? inBundle)
    {
        // Addresses are compared in normalized form, so "data/Icons" matches "RS_DATA/Icons". An
        // asset that already has its object ignores further archives.
        var isOwn =
            _ResBundleName.Length > 0
            && _ResObject == null
            && ResourceManager.FormatBundleURL(inURL) == ResourceManager.FormatBundleURL(_ResBundleName);
        if (isOwn)
        {
            mIsLoaded = true;
            _Bundle = inBundle;
            if (inBundle != null)
                _ResObject = LoadRes(inBundle);
        }
        // Runs for foreign archives too, so a listener can't take the call as proof of success.
        _Callback?.Invoke(this);
        return isOwn;
    }

    /// <summary>Hook for subclasses that copy more than the path.</summary>
    public virtual void CopyData(ItemResNameData inData) { }

    public virtual Asset? LoadRes(Archive inBundle) => null;

    public virtual bool IsDataLoaded() => mIsLoaded;
}
