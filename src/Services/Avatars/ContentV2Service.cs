namespace Zidaz.Services;

/// <summary>Web service that saves a child's avatar.</summary>
public sealed class ContentV2Service : Service
{
    public override string Path => "/ContentServer/V2/ContentWebService.asmx/";

    public override string[] Migrations => [AvatarRepository.Table];

    [Call(SignedFields = "contentXML")]
    public object SetAvatar(Call call)
    {
        var look = call.Record<AvatarData>("contentXML");
        var status = AvatarRepository.Validate(look, call["contentXML"]);
        if (status == AvatarValidationResult.Valid)
            new AvatarRepository(Database, Options.Warn).Save(call.ChildId, call["contentXML"]);
        return new SetAvatarResult
        {
            Success = status == AvatarValidationResult.Valid,
            StatusCode = status,
            DisplayName = look.DisplayName,
        };
    }
}
