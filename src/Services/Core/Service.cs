namespace Zidaz.Services;

/// <summary>
/// One web service. Each public operation marked <see cref="CallAttribute"/> answers the call of its name: it takes a
/// <see cref="Call"/> and gives the record of the reply, or null for an empty one. Marked <see cref="RestAttribute"/>, it answers a
/// verb and a path with JSON.
/// </summary>
public abstract class Service
{
    public HomeServerOptions Options { get; internal set; } = null!;

    public Database Database { get; internal set; } = null!;

    /// <summary>Where it answers, as the endpoint table has it: "/ContentServer/ContentWebService.asmx/".</summary>
    public abstract string Path { get; }

    /// <summary>
    /// What makes and changes its tables, in order. Each step runs once for every family's database: add new ones at the end, and
    /// leave those that were published as they are.
    /// </summary>
    public virtual string[] Steps => [];

    /// <summary>The name under which its steps are counted. Who shares its path with others that have some needs one of its own.</summary>
    public virtual string StepsName => Path;

    /// <summary>Runs once when the server starts, after all tables exist.</summary>
    public virtual void Prepare() { }
}
