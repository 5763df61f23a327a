namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Attribute of a part: a key and a value.</summary>
[XmlRoot("Attribute")]
public class AvatarPartAttribute
{
    /// <summary>Attributes that describe only the item, not its wearer.</summary>
    private static readonly string[] NotWorn = ["Gender", "New"];

    [XmlElement("K")]
    public string? Key;

    [XmlElement("V")]
    public string? Value;

    /// <summary>Converts the attributes of an item to those of the part that it dresses.</summary>
    internal static List<AvatarPartAttribute> Of(ItemAttribute[]? item) =>
        [
            .. (item ?? [])
                .Where(one => !NotWorn.Contains(one.Key))
                .Select(one => new AvatarPartAttribute { Key = one.Key, Value = one.Value }),
        ];
}
