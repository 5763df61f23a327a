namespace DEZidaz.Avatar;

/// <summary>An attribute of items that makes whoever wears them faster, slower, higher …</summary>
[SceneRecord]
public class ModifierAttributes
{
    public string _ItemAttribute = "";

    /// <summary>A number of <see cref="AvatarStateData"/> or <see cref="AvatarFlyingData"/>.</summary>
    public string _FieldToModify = "";
}
