namespace DEZidaz.Content;

/// <summary>Base class of questions and answers: texts, assets and attributes.</summary>
public class Base
{
    public string? Id;
    public string? Name;
    public string? Description;
    public List<Asset>? Parts;
    public List<Attribute>? Attributes;

    /// <summary>Returns the value of an attribute, or null if it is missing.</summary>
    public string? GetAttribute(string name) => Attributes?.Find(attribute => attribute.Key == name)?.Value;

    /// <summary>Returns the clips of all sounds that are loaded.</summary>
    public List<SoundClip> GetVOs() =>
        [
            .. (Parts ?? [])
                .Where(part => part.AssetType == nameof(AssetType.Sound))
                .Select(part => part.pVO)
                .OfType<SoundClip>(),
        ];
}
