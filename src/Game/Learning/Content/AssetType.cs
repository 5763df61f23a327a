namespace DEZidaz.Content;

/// <summary>Kinds of asset, spelled as in the content data.</summary>
public enum AssetType
{
    Text,
    Sound,
    Image,
}
