namespace Zidaz.Services;

/// <summary>
/// Base class of the web services. A public method marked <see cref="CallAttribute"/> handles form posts to its name: it takes a <see
/// cref="Call"/> and returns the record of the reply, or null for an empty one. One marked <see cref="RestAttribute"/> handles a verb and a
/// path, and replies with JSON.
/// </summary>
public abstract class Service
{
    public HomeServerOptions Options { get; internal set; } = null!;

    public Database Database { get; internal set; } = null!;

    /// <summary>Base path of the endpoints, such as "/ContentServer/ContentWebService.asmx/".</summary>
    public abstract string Path { get; }

    /// <summary>Schema migrations, run once and in order for every family's database. Only append: never change released ones.</summary>
    public virtual string[] Migrations => [];

    /// <summary>Name under which completed migrations are counted; must differ for services that share a path.</summary>
    public virtual string MigrationsName => Path;

    /// <summary>Runs once when the server starts, after all tables exist.</summary>
    public virtual void Prepare() { }
}
