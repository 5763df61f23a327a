namespace Zidaz;

/// <summary>What the archives of one delivery are: names ("name.variant"), hashes of their content, dependencies.</summary>
public sealed class Manifest : Asset
{
    public IReadOnlyList<string> Archives => throw new NotImplementedException();

    /// <summary>All names that have a variant, as "name.variant".</summary>
    public IReadOnlyList<string> Variants => throw new NotImplementedException();

    /// <summary>Null if the archive is unknown.</summary>
    public Hash128? HashOf(string archive) => throw new NotImplementedException();

    /// <summary>The direct ones.</summary>
    public IReadOnlyList<string> DependenciesOf(string archive) => throw new NotImplementedException();
}
