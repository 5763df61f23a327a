namespace DEZidaz;

using System.Collections;

/// <summary>
/// Resource manager: loads, shares and releases all content that the game requests by address. Entries are reference-counted; a level
/// change releases one reference of each, unless it is marked to be kept.
/// </summary>
public static partial class ResourceManager
{
    public const int LOG_PRIORITY = 10;

    private static readonly List<Resource> mLoadedResources = [];

    /// <summary>Resources of the last additive level, which are released together with the loading screen.</summary>
    private static readonly List<Resource> mLastAdditiveResources = [];
    private static bool mUnloadUnusedAssets;

    static ResourceManager() => Stage.Resetting += Reset;

    /// <summary>
    /// Loads a file or archive; its type follows from the extension. Returns the object if it is already loaded. Each callback receives its
    /// own user data, even if it joins a load that is in progress.
    /// </summary>
    public static object? Load(
        string? inURL,
        ResourceEventHandler? inCallback,
        ResourceType inType = ResourceType.NONE,
        bool inDontDestroy = false,
        bool inDisableCache = false,
        bool inDownloadOnly = false,
        bool inIgnoreAssetVersion = false,
        object? inUserData = null,
        bool inProcessError = true
    )
    {
        if (string.IsNullOrEmpty(inURL))
            return null;
        var address = FormatBundleURL(inURL);
        if (inType == ResourceType.NONE)
            inType = KindOf(address);
        var entry = Find(address);
        if (entry == null)
        {
            entry =
                inType != ResourceType.ASSET_BUNDLE ? new Resource(address, inType, inIgnoreAssetVersion)
                : IsManifest(address) ? new ManifestBundleResource(address)
                : new BundleResource(address);
            entry.pDontDestroy |= inDontDestroy;
            entry.mDisableCache |= inDisableCache;
            entry.pDownloadOnly = inDownloadOnly;
            entry.mProcessError = inProcessError;
            entry.pUserdata = inUserData;
            entry.AddDelegate(inCallback, inUserData);
            mLoadedResources.Add(entry);
            entry.Load();
            return null;
        }
        if (entry.pDownloadOnly && inDownloadOnly)
            return null;
        entry.pRefCount++;
        if (!entry.pIsLoading)
        {
            inCallback?.Invoke(address, ResourceLoadEvent.COMPLETE, 1, entry.pResource, inUserData);
            return entry.pResource;
        }
        if (entry.pDownloadOnly)
        {
            entry.pDontDestroy = inDontDestroy;
            entry.pDownloadOnly = false;
        }
        entry.AddDelegate(inCallback, inUserData);
        return null;
    }

    /// <summary>Loads a resource for a level on top of the current one.</summary>
    public static object? LoadAdditive(string inURL, ResourceEventHandler? inCallback, object? inUserData)
    {
        var address = FormatBundleURL(inURL);
        var waiting = mLastAdditiveResources.Find(entry => entry.pURL == address);
        if (waiting != null)
        {
            mLastAdditiveResources.Remove(waiting);
            mLoadedResources.Add(waiting);
        }
        var result = Load(address, inCallback, inUserData: inUserData);
        if (waiting == null && Find(address) is { } entry)
            entry.pAdditive = true;
        return result;
    }

    /// <summary>Downloads an archive into the cache without opening it.</summary>
    public static object? PrefetchBundle(
        string inURL,
        ResourceEventHandler? inCallback,
        bool inDontDestroy = false,
        object? inUserData = null,
        bool inProcessError = true
    )
    {
        var address = FormatBundleURL(inURL);
        if (mLastLevelResource?.pURL == address)
        {
            inCallback?.Invoke(address, ResourceLoadEvent.COMPLETE, 1, null, inUserData);
            return null;
        }
        var isXml = address.EndsWith(".xml", StringComparison.OrdinalIgnoreCase);
        return Load(
            address,
            inCallback,
            inDontDestroy: inDontDestroy,
            inDownloadOnly: !isXml,
            inUserData: inUserData,
            inProcessError: inProcessError
        );
    }

    /// <summary>Releases a reference. Returns true if the entry has been removed.</summary>
    public static bool Unload(string? inURL, bool inSplitURL = false)
    {
        if (string.IsNullOrEmpty(inURL))
            return false;
        var address = FormatBundleURL(inURL);
        if (inSplitURL && !address.StartsWith("http://", StringComparison.Ordinal))
            address = ArchiveOf(address);
        return Find(address) is { } entry && entry.Release(false) && mLoadedResources.Remove(entry);
    }

    /// <summary>Cancels a load without any callbacks. A later request starts again from the beginning.</summary>
    internal static void GiveUp(string inURL)
    {
        if (Find(FormatBundleURL(inURL)) is not { pIsLoading: true } entry)
            return;
        mLoadedResources.Remove(entry);
        entry.Cancel();
    }

    public static bool SetDontDestroy(string inURL, bool inDontDestroy)
    {
        if (Find(FormatBundleURL(inURL)) is not { } entry)
            return false;
        entry.pDontDestroy = inDontDestroy;
        return true;
    }

    public static bool IsLoading() => mLoadedResources.Exists(entry => entry.pIsLoading);

    public static ResourceLoadEvent GetCurrentLoadEvent(string inURL) =>
        Find(FormatBundleURL(inURL)) switch
        {
            null => ResourceLoadEvent.NONE,
            { pIsLoading: true } => ResourceLoadEvent.PROGRESS,
            { pResource: not null } => ResourceLoadEvent.COMPLETE,
            _ => ResourceLoadEvent.ERROR,
        };

    public static List<string> GetResourcesList() =>
        [.. mLoadedResources.Select(entry => $"{entry.pURL} : ref count = {entry.pRefCount}")];

    /// <summary>Loads an asset that is part of the program or, failing that, of the product's own archive.</summary>
    public static Asset? LoadAssetFromResources(string inAssetName, Type? inType = null)
    {
        var asset = Library.Load(inAssetName, inType);
        if (asset != null)
            return asset;
        var archive = ProductSettings.pInstance?._Resource;
        return string.IsNullOrEmpty(archive) ? null : LoadAssetFromBundle(archive, inAssetName, inType);
    }

    public static T? LoadAssetFromResources<T>(string inAssetName)
        where T : Asset => LoadAssetFromResources(inAssetName, typeof(T)) as T;

    /// <summary>Frees all assets without references as soon as no transfers are pending. Only one pass runs at a time.</summary>
    public static void UnloadUnusedAssets(bool inCanGCCollect)
    {
        if (mUnloadUnusedAssets)
            return;
        mUnloadUnusedAssets = true;
        RoutineRunner.RunRoutine(UnloadRoutine(inCanGCCollect));
    }

    /// <summary>Called on a level change: releases one reference of each entry, unless it is marked to be kept.</summary>
    internal static void ReleaseResources(bool inPostponeAdditiveRelease)
    {
        foreach (var entry in mLoadedResources.ToArray())
        {
            if (inPostponeAdditiveRelease && entry.pAdditive && !entry.pDontDestroy)
            {
                mLastAdditiveResources.Add(entry);
                mLoadedResources.Remove(entry);
            }
            else if (!entry.pDontDestroy && !entry.pDownloadOnly && entry.Release(false))
            {
                mLoadedResources.Remove(entry);
            }
        }
    }

    internal static void ReleaseAdditiveResources()
    {
        foreach (var entry in mLastAdditiveResources)
            entry.Release(true);
        mLastAdditiveResources.Clear();
    }

    /// <summary>Returns the address of an asset's archive: "RS_DATA/pets" for "RS_DATA/pets/PfCat".</summary>
    private static string ArchiveOf(string address) => string.Join('/', address.Split('/').Take(2));

    private static Resource? Find(string address) => mLoadedResources.Find(entry => entry.pURL == address);

    private static ResourceType KindOf(string address)
    {
        var dot = address.LastIndexOf('.');
        // The suffix of a variant ("data/voices.fr") isn't a file extension.
        if (dot < 0 || IsVariant(address))
            return ResourceType.ASSET_BUNDLE;
        return address[(dot + 1)..].ToLowerInvariant() switch
        {
            "png" or "jpg" => ResourceType.IMAGE,
            "txt" or "json" => ResourceType.TEXT_ASSET,
            "ogg" or "wav" => ResourceType.AUDIO,
            "xml" => ResourceType.XML,
            _ => ResourceType.BINARY,
        };
    }

    private static IEnumerator UnloadRoutine(bool inCanGCCollect)
    {
        while (WWWAsync.pPendingLoadCount > 0 || WWWAsync.pPendingProcessCount > 0 || mLoadingLevel)
            yield return null;
        WWWAsync.SuspendLoad(true);
        yield return Stage.FreeUnused(inCanGCCollect);
        WWWAsync.SuspendLoad(false);
        mUnloadUnusedAssets = false;
    }

    private static void Reset()
    {
        mLoadedResources.Clear();
        mLastAdditiveResources.Clear();
        mUnloadUnusedAssets = false;
        ResetBundles();
        ResetLevels();
    }
}
