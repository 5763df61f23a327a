namespace Zidaz.Services;

/// <summary>What a child has made and reached, and the server's clock.</summary>
public sealed partial class ContentService : Service
{
    public override string Path => "/ContentServer/ContentWebService.asmx/";

    [Call(Open = true)]
    public object GetAuthoritativeTime(Call call) => DateTime.UtcNow;
}
