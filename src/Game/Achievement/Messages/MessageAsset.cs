namespace DEZidaz;

/// <summary>Loads assets that messages refer to: "kind/archive/asset", or "kind/archive" if the asset is named like its archive.</summary>
internal static class MessageAsset
{
    /// <summary>Loads an asset and calls back exactly once, with null if it can't be loaded.</summary>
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
