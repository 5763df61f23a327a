namespace DEZidaz;

/// <summary>Loads what a message names: "kind/archive/asset", or "kind/archive" for the asset that bears the archive's name.</summary>
internal static class MessageAsset
{
    /// <summary>The callback comes once; with nothing if there is no such thing.</summary>
    public static void Load<T>(string? address, string failure, Action<T?> callback)
        where T : Asset
    {
        if (address?.Split('/') is not [var kind, var archive, .. var rest] || rest.Length > 1)
        {
            if (!string.IsNullOrEmpty(address))
                ZVDebug.LogError(failure + address);
            callback(null);
            return;
        }
        var asset = rest.Length == 0 ? archive : rest[0];
        ResourceManager.LoadAssetFromBundle(
            $"{kind}/{(rest.Length == 0 ? archive.ToLowerInvariant() : archive)}",
            asset,
            Loaded<T>.Then(loaded =>
            {
                if (loaded == null)
                    ZVDebug.LogError(failure + address);
                callback(loaded);
            }),
            typeof(T)
        );
    }
}
