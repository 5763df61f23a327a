namespace Zidaz.Services;

/// <summary>Tells whether a token still holds.</summary>
public sealed class AuthenticationService : Service
{
    public override string Path => "/Common/AuthenticationWebService.asmx/";

    [Call(Open = true)]
    public object IsValidApiToken_V2(Call call)
    {
        if (call.Session != null) return ApiTokenStatus.TokenValid;
        var replaced = Database.Value<long?>("SELECT replaced FROM tokens WHERE token = @0", call["apiToken"].ToLowerInvariant());
        return replaced == 1 ? ApiTokenStatus.UserLoggedInFromAnotherLocation : ApiTokenStatus.TokenNotFound;
    }

    [Call(Open = true)]
    public object IsValidApiToken(Call call) => call.Session != null;

    [Call]
    public object GetValidatedUserID(Call call) => Guid.Parse(call.Session!.ChildId is { } child
        ? Database.Value<string>("SELECT guid FROM children WHERE id = @0", child)!
        : Database.Value<string>("SELECT guid FROM families WHERE id = @0", call.FamilyId)!);
}
