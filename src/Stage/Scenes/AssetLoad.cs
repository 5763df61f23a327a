namespace Zidaz;

/// <summary>Asynchronous loading of one asset from an archive.</summary>
public sealed class AssetLoad : Operation
{
    private static readonly PolledOperations<AssetLoad> Open = new(load => load.Advance());

    private readonly AssetFile? mFile;
    private readonly Type? mKind;

    private AssetLoad(AssetFile? file, Type? kind)
    {
        mFile = file;
        mKind = kind;
    }

    /// <summary>The loaded asset, or null if the archive contains none of that name.</summary>
    public Asset? Asset { get; private set; }

    internal static void AdvanceAll() => Open.Run();

    internal static AssetLoad Begin(AssetFile? file, Type? kind)
    {
        file?.BeginDecoding();
        return Open.Add(new AssetLoad(file, kind));
    }

    private bool Advance()
    {
        if (mFile is { IsDecoding: true })
            return false;
        Asset = mFile?.Load(mKind);
        Progress = 1;
        IsDone = true;
        return true;
    }
}
