namespace Zidaz;

public sealed class ArchiveLoad : Operation
{
    public Archive? Archive { get; internal set; }
}
