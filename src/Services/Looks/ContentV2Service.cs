/*
 * Takes in a child's new look: SetAvatar parses the record, has Looks.Check judge it and stores it
 * only if valid.
 */
namespace Zidaz.Services;

/// <summary>Newer forms of the content calls.</summary>
public sealed class ContentV2Service : Service
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    public override string[] Steps => [Looks.Table];

    [Call(Signs = "contentXML")]
    public object SetAvatar(Call call)
    {
        var look = call.Record<AvatarData>("contentXML");
        var status = Looks.Check(look, call["contentXML"]);
        // The text is kept as it was sent, not written anew from the parsed record; a refused look
        // leaves the earlier one in place.
        if (status == AvatarValidationResult.Valid)
            new Looks(Database, Options.Warn).Keep(call.ChildId, call["contentXML"]);
        return new SetAvatarResult
        {
            Success = status == AvatarValidationResult.Valid,
            StatusCode = status,
            DisplayName = look.DisplayName,
        };
    }
}
