namespace Zidaz.Services;

/// <summary>What a child has made and reached, and the server's clock.</summary>
public sealed partial class ContentService : Service
{
    public override string Path => "/ContentServer/ContentWebService.asmx/";

    public override string[] Steps => [PairTables + LessonTable];

    [Call(Open = true)]
    public object GetAuthoritativeTime(Call call) => DateTime.UtcNow;

    /// <summary>The token ends.</summary>
    [Call]
    public object? SetUserLogoff(Call call)
    {
        Database.Execute("DELETE FROM tokens WHERE token = @0", call.Session!.Token);
        return null;
    }
}
