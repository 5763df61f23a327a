namespace DEZidaz.Content;

/// <summary>Kinds of content parts, as their texts name them.</summary>
public enum AssetType
{
    Text,
    Sound,
    Image,
}
