namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Something more that a part bears.</summary>
[XmlRoot("Attribute")]
public class AvatarPartAttribute
{
    /// <summary>Those of an item that its wearer doesn't take over.</summary>
    private static readonly string[] NotWorn = ["Gender", "New"];

    [XmlElement("K")]
    public string? Key;

    [XmlElement("V")]
    public string? Value;

    /// <summary>What an item gives to its wearer.</summary>
    internal static List<AvatarPartAttribute> Of(ItemAttribute[]? item) =>
        [
            .. (item ?? [])
                .Where(one => !NotWorn.Contains(one.Key))
                .Select(one => new AvatarPartAttribute { Key = one.Key, Value = one.Value }),
        ];
}
