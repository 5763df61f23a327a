namespace DEZidaz.Avatar;

/// <summary>
/// Stat modifier: an attribute of items that changes how their wearer moves, such as its speed or the height of its jumps.
/// </summary>
[SceneRecord]
public class ModifierAttributes
{
    public string _ItemAttribute = "";

    /// <summary>Name of a field of <see cref="AvatarStateData"/> or <see cref="AvatarFlyingData"/>.</summary>
    public string _FieldToModify = "";
}
