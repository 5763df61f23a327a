/*
 * Answers calls for a child's look alone or for the fuller display data, which AvatarDisplay puts
 * together. The child is either the one of the call or one named by its guid.
 */
namespace Zidaz.Services;

/// <summary>How children look, for themselves and for their family.</summary>
public sealed partial class ContentService
{
    private Looks Looks => field ??= new Looks(Database);

    [Call]
    public object? GetAvatar(Call call) =>
        new Families(Database).ChildById(call.ChildId) is { } child ? Looks.Of(child) : null;

    [Call]
    public object? GetAvatarByUserID(Call call) =>
        FindRelative(call["userID"], call) is { } child ? Looks.Of(child) : null;

    [Call]
    public object? GetAvatarDisplayData(Call call) => Describe(new Families(Database).ChildById(call.ChildId)!);

    [Call]
    public object? GetAvatarDisplayDataByUserID(Call call) =>
        FindRelative(call["userID"], call) is { } child ? Describe(child) : null;

    /// <summary>
    /// Searches only the family of the call, so the guid of a child elsewhere gives null, just like
    /// an unknown one.
    /// </summary>
    private Child? FindRelative(string guid, Call call) =>
        new Families(Database)
            .ChildrenOf(call.FamilyId)
            .Find(child => child.Guid.Equals(guid, StringComparison.OrdinalIgnoreCase));

    private AvatarDisplayData Describe(Child child) => AvatarDisplay.Of(Database, child);
}
