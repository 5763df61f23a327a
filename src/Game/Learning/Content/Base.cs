namespace DEZidaz.Content;

/// <summary>What questions and answers have in common.</summary>
public class Base
{
    public string? Id;
    public string? Name;
    public string? Description;
    public List<Asset>? Parts;
    public List<Attribute>? Attributes;

    /// <summary>Null without such an attribute.</summary>
    public string? GetAttribute(string name) => Attributes?.Find(attribute => attribute.Key == name)?.Value;

    /// <summary>The clips of its sounds that are loaded.</summary>
    public List<SoundClip> GetVOs() =>
        [
            .. (Parts ?? [])
                .Where(part => part.AssetType == nameof(AssetType.Sound))
                .Select(part => part.pVO)
                .OfType<SoundClip>(),
        ];
}
