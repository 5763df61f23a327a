namespace DEZidaz;

/// <summary>Loads, shares and releases everything that the game fetches by address.</summary>
public static partial class ResourceManager
{
    public static string pCurrentLevel { get; private set; } = "";

    /// <summary>Loads a file or archive; the kind follows from the extension.</summary>
    public static object? Load(string? inURL, ResourceEventHandler? inCallback, ResourceType inType = ResourceType.NONE, bool inDontDestroy = false,
        bool inDisableCache = false, bool inDownloadOnly = false, bool inIgnoreAssetVersion = false, object? inUserData = null, bool inProcessError = true)
    {
        if (string.IsNullOrEmpty(inURL)) return null;
        var address = FormatBundleURL(inURL);
        WWWAsync.Load(address, inType == ResourceType.NONE ? ResourceType.XML : inType, (asyncEvent, transfer) =>
            inCallback?.Invoke(address, (ResourceLoadEvent)asyncEvent, transfer.pProgress, asyncEvent == WWWAsyncEvent.COMPLETE ? transfer.pData : null, inUserData),
            true, inDisableCache, inDownloadOnly, inIgnoreAssetVersion, inProcessError);
        return null;
    }
}
