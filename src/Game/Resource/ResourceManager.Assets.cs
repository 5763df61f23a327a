namespace DEZidaz;

/// <summary>Loading of single assets from archives. Buckets group addresses that are released together.</summary>
public static partial class ResourceManager
{
    /// <summary>Only addresses that contain one of these words are recorded automatically.</summary>
    private static readonly List<string> BUCKET_ASSETS_TAG = ["RS_SOUND"];
    private static readonly Dictionary<string, List<string>> mResourceBucket = [];
    private static string mBundleID = "";

    /// <summary>Enables <see cref="ReleaseBundleData"/>.</summary>
    public static bool mReleaseBundleData;

    /// <summary>Bucket in which requests for assets are recorded automatically; none if this is empty.</summary>
    public static string? pDefaultBucketID { get; set; }

    /// <summary>Loads an asset asynchronously. The callback comes in a later tick, unless the request fails at once.</summary>
    public static void LoadAssetFromBundle(
        string inBundleURL,
        string inAssetName,
        ResourceEventHandler? inCallback,
        Type? inType,
        bool inDontDestroy = false,
        object? inUserData = null
    )
    {
        var address = FormatBundleURL(inBundleURL);
        var assetAddress = $"{address}/{inAssetName}";
        var entry = Find(address);
        if (entry == null)
        {
            AddToBucket(address);
            entry = new BundleResource(address);
            entry.AddAsset(inAssetName, inCallback, inType, inUserData);
            mLoadedResources.Add(entry);
            entry.Load();
            return;
        }
        if (entry.pIsLoading)
        {
            entry.pRefCount++;
            if (entry.pDownloadOnly)
                entry.pDownloadOnly = false;
            entry.AddAsset(inAssetName, inCallback, inType, inUserData);
            return;
        }
        if (UsableArchive(entry) is not { } archive)
        {
            inCallback?.Invoke(assetAddress, ResourceLoadEvent.ERROR, 0, null, inUserData);
            return;
        }
        entry.pRefCount++;
        WWWAsync.AsyncLoad(assetAddress, archive, inAssetName, inType ?? typeof(Asset), inCallback, inUserData);
    }

    /// <summary>Loads an asset by its path, "kind/archive/asset". Any other number of parts is reported as an error.</summary>
    public static void LoadAssetFromBundle(
        string inBundleURL,
        ResourceEventHandler? inCallback,
        Type? inType,
        bool inDontDestroy = false,
        object? inUserData = null
    )
    {
        if (inBundleURL.Split('/') is [var kind, var archive, var asset])
            LoadAssetFromBundle($"{kind}/{archive}", asset, inCallback, inType, inDontDestroy, inUserData);
        else
            inCallback?.Invoke(inBundleURL, ResourceLoadEvent.ERROR, 0, null, inUserData);
    }

    /// <summary>Returns an asset from an archive that is already loaded, otherwise null.</summary>
    public static Asset? LoadAssetFromBundle(string inBundlePath, string inAssetName, Type? inType)
    {
        var entry = Find(FormatBundleURL(inBundlePath));
        if (entry == null || entry.pIsLoading || UsableArchive(entry) is not { } archive)
            return null;
        entry.pRefCount++;
        return archive.Load(inAssetName, inType);
    }

    public static Asset? LoadAssetFromBundle(string inAssetPath, Type? inType)
    {
        if (inAssetPath.Split('/') is [var kind, var archive, var asset])
            return LoadAssetFromBundle($"{kind}/{archive}", asset, inType);
        ZVDebug.Assert(false, "MALFORMED ASSET PATH: " + inAssetPath);
        return null;
    }

    public static object? BucketLoad(
        string inBucketID,
        string inURL,
        ResourceEventHandler? inCallback,
        ResourceType inType = ResourceType.NONE,
        bool inDontDestroy = false,
        object? inUserData = null
    )
    {
        AddEntry(inBucketID, inURL);
        return Load(inURL, inCallback, inType, inDontDestroy, inUserData: inUserData);
    }

    public static void BucketLoadAssetFromBundle(
        string inBucketID,
        string inBundleURL,
        string inAssetName,
        ResourceEventHandler? inCallback,
        Type? inType,
        bool inDontDestroy = false,
        object? inUserData = null
    )
    {
        AddEntry(inBucketID, inBundleURL);
        LoadAssetFromBundle(inBundleURL, inAssetName, inCallback, inType, inDontDestroy, inUserData);
    }

    public static void BucketLoadAssetFromBundle(
        string inBucketID,
        string inBundleURL,
        ResourceEventHandler? inCallback,
        Type? inType,
        bool inDontDestroy = false,
        object? inUserData = null
    )
    {
        AddEntry(inBucketID, inBundleURL);
        LoadAssetFromBundle(inBundleURL, inCallback, inType, inDontDestroy, inUserData);
    }

    public static Asset? BucketLoadAssetFromBundle(string inBucketID, string inAssetPath, Type? inType)
    {
        AddEntry(inBucketID, inAssetPath);
        return LoadAssetFromBundle(inAssetPath, inType);
    }

    /// <summary>Unloads an archive, but keeps the assets that were loaded from it. Returns true if there was anything to unload.</summary>
    public static bool ReleaseBundleData(string? inURL)
    {
        if (!mReleaseBundleData || !Platform.IsMobile() || string.IsNullOrEmpty(inURL))
            return false;
        if (
            Find(ArchiveOf(FormatBundleURL(inURL))) is not { pIsLoading: false, pResource: Archive archive } entry
            || archive == null
        )
            return false;
        archive.Unload(false);
        UnloadUnusedAssets(false);
        return mLoadedResources.Remove(entry);
    }

    /// <summary>Releases one reference for each address in a bucket.</summary>
    public static void Release(string inBucketID, bool inUnloadUnusedAssets)
    {
        ZVDebug.LogWarning("@@ Releaseing Resource for: " + inBucketID);
        if (mResourceBucket.TryGetValue(inBucketID, out var addresses))
        {
            foreach (var address in addresses.ToArray())
                Unload(address, true);
            addresses.Clear();
        }
        if (inUnloadUnusedAssets)
            UnloadUnusedAssets(false);
    }

    public static void ReleaseAllBucket()
    {
        foreach (var id in mResourceBucket.Keys.ToArray())
            Release(id, false);
        UnloadUnusedAssets(false);
    }

    private static void AddToBucket(string address)
    {
        if (
            !string.IsNullOrEmpty(pDefaultBucketID)
            && address != mBundleID
            && BUCKET_ASSETS_TAG.Exists(address.Contains)
        )
            AddEntry(pDefaultBucketID, address);
    }

    private static void AddEntry(string bucket, string address)
    {
        mBundleID = address;
        if (!mResourceBucket.TryGetValue(bucket, out var addresses))
            mResourceBucket[bucket] = addresses = [];
        addresses.Add(address, false);
    }

    private static Archive? UsableArchive(Resource entry)
    {
        if (entry.pResource is Archive archive && archive != null)
            return archive;
        var fault =
            entry.pResource is null ? "Object reference is null"
            : entry.pResource is Archive ? "NULL Bundle"
            : "Object not an archive";
        ZVDebug.LogError($"ERROR: {fault}: {entry.pURL}", LOG_PRIORITY);
        return null;
    }
}
