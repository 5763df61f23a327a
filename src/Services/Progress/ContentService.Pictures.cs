namespace Zidaz.Services;

using DEZidaz.ImageData;

/// <summary>Pictures that children keep.</summary>
public sealed partial class ContentService
{
    [Call]
    public object? GetImage(Call call) => PictureStore.Find(Database, call.ChildId, call);

    [Call]
    public object? GetImageByUserId(Call call) =>
        FindRelative(call["userId"], call) is { } child ? PictureStore.Find(Database, child.Id, call) : null;

    [Call(Signs = "imageType imageSlot contentXml imageFile")]
    public object SetImage(Call call) => PictureStore.Save(Database, call.ChildId, call);

    [Call(Signs = "imageType imageSlot")]
    public object DelImage(Call call) => PictureStore.Delete(Database, call.ChildId, call);

    /// <summary>There are no contests at home.</summary>
    [Call(Signs = "imageType imageSlot")]
    public object SubmitImage(Call call) =>
        PictureStore.Find(Database, call.ChildId, call) == null
            ? ImageSubmitStatus.ImageNotFound
            : ImageSubmitStatus.UnknownError;
}
