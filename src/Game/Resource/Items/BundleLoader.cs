namespace DEZidaz;

/// <summary>Takes assets of a kind out of loaded archives, and says in the log what isn't there.</summary>
public static class BundleLoader
{
    public static Texture? LoadTexture(Archive? inBundle, string inName) => Load<Texture>(inBundle, inName);

    public static SoundClip? LoadAudioClip(Archive? inBundle, string inName) => Load<SoundClip>(inBundle, inName);

    public static Template? LoadGameObject(Archive? inBundle, string inName) => Load<Template>(inBundle, inName);

    private static T? Load<T>(Archive? bundle, string name) where T : Asset
    {
        if (name.Length == 0) return null;
        if (bundle == null)
        {
            Log.Info($"Bundle for {name} not loaded yet.");
            return null;
        }
        var asset = bundle.Load<T>(name);
        if (asset == null) Log.Info(typeof(T) == typeof(Texture) ? $"Resource [{name}] doesn't exist in bundle {bundle.Name}" : $"Resource [{name}] doesn't exist.");
        return asset;
    }
}
