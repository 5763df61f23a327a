namespace DEZidaz.Content;

/// <summary>Kinds of asset, spelt as in the content data.</summary>
public enum AssetType
{
    Text,
    Sound,
    Image,
}
