namespace Zidaz;

/// <summary>A file of assets and scenes. References into another archive are found when that one is open.</summary>
public sealed class Archive : Asset
{
    /// <summary>Names of the assets, as they are asked for.</summary>
    public IReadOnlyList<string> Names => throw new NotImplementedException();

    /// <summary>Opens from a file of <see cref="Files"/>; the operation ends in a later tick.</summary>
    public static ArchiveLoad Open(string path) => throw new NotImplementedException();

    public static ArchiveLoad Open(string name, byte[] bytes) => throw new NotImplementedException();

    /// <summary>At once; null for an unknown name.</summary>
    public T? Load<T>(string name) where T : Asset => (T?)Load(name, typeof(T));

    public Asset? Load(string name, Type? kind = null) => throw new NotImplementedException();

    /// <summary>Ends in a later tick; an unknown name ends without an asset.</summary>
    public AssetLoad LoadLater(string name, Type? kind = null) => throw new NotImplementedException();

    public List<Asset> LoadAll() => throw new NotImplementedException();

    /// <summary>Closes it: with all that came from it, which then equals null wherever it is used, or only the raw data.</summary>
    public void Unload(bool withAssets) => throw new NotImplementedException();
}
