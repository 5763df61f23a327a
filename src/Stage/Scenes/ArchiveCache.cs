namespace Zidaz;

/// <summary>Archives on disk across runs, by name and hash. Half-written files never count; nothing is cached without a hash.</summary>
public static class ArchiveCache
{
    public static bool Has(string name, Hash128 hash) => throw new NotImplementedException();

    /// <summary>From the cache, or from the address and into the cache.</summary>
    public static ArchiveLoad Fetch(string address, string name, Hash128? hash) => throw new NotImplementedException();

    /// <summary>Whether it worked.</summary>
    public static bool Clear() => throw new NotImplementedException();
}
