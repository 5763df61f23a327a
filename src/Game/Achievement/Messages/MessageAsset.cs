namespace DEZidaz;

/// <summary>Loads what a message names: "archive/folder/asset".</summary>
internal static class MessageAsset
{
    /// <summary>The callback comes once; with nothing if there is no such thing.</summary>
    public static void Load<T>(string? address, string failure, Action<T?> callback) where T : Asset
    {
        if (address?.Split('/') is not [var archive, var folder, var asset])
        {
            if (!string.IsNullOrEmpty(address)) ZVDebug.LogError(failure + address);
            callback(null);
            return;
        }
        ResourceManager.LoadAssetFromBundle($"{archive}/{folder}", asset, (_, loadEvent, _, loaded, _) =>
        {
            if (loadEvent is not (ResourceLoadEvent.COMPLETE or ResourceLoadEvent.ERROR)) return;
            if (loaded is not T) ZVDebug.LogError(failure + address);
            callback(loaded as T);
        }, typeof(T));
    }
}
