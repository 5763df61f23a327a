namespace DEZidaz.Item;

using System.Globalization;
using System.Xml.Serialization;

/// <summary>Definition of an item. This record of the server is shared by everyone who owns or sells the item.</summary>
[XmlRoot("I")]
public partial class ItemData
{
    private const string Never = "1/1/3000,0";

    [XmlElement("an")]
    public string? AssetName;

    [XmlElement("at")]
    public ItemAttribute[]? Attribute;

    [XmlElement("c")]
    public ItemDataCategory[]? Category;

    /// <summary>Price in coins.</summary>
    [XmlElement("ct")]
    public int Cost;

    /// <summary>Price in gems. From 1 on, the item can only be bought with gems.</summary>
    [XmlElement("ct2")]
    public int CashCost;

    [XmlElement("cp")]
    public int CreativePoints;

    [XmlElement("d")]
    public string? Description;

    [XmlElement("icn")]
    public string? IconName;

    /// <summary>Maximum number of units in an inventory; 0 for no limit.</summary>
    [XmlElement("im")]
    public int InventoryMax;

    [XmlElement("id")]
    public int ItemID;

    [XmlElement("itn")]
    public string? ItemName;

    [XmlElement("itnp")]
    public string? ItemNamePlural;

    [XmlElement("g")]
    public string? Geometry2;

    [XmlElement("ro")]
    public ItemDataRollover? Rollover;

    [XmlElement("rid")]
    public int? RankId;

    [XmlElement("r")]
    public ItemDataRelationship[]? Relationship;

    [XmlElement("s")]
    public bool Stackable;

    [XmlElement("as")]
    public bool AllowStacking;

    /// <summary>Sort key in stores, highest first.</summary>
    [XmlElement("sf")]
    public int SaleFactor;

    [XmlElement("t")]
    public ItemDataTexture[]? Texture;

    /// <summary>Number of uses of a new unit; 0 for items that aren't used up.</summary>
    [XmlElement("u")]
    public int Uses;

    [XmlElement("is")]
    public ItemState[]? ItemStates;

    [XmlElement("av")]
    public ItemAvailability[]? Availability;

    [XmlElement("rtid")]
    public int RewardTypeID;

    [XmlElement("p")]
    public int? Points;

    [XmlIgnore]
    public bool IsNew;

    /// <summary>Rank on a store's list of popular items; below 1 if it isn't listed.</summary>
    [XmlIgnore]
    public int PopularRank = -1;

    public bool pIsPopular => PopularRank > 0;

    public ItemDataTexture? FindTextureByTypeName(string inTypeName) =>
        Texture?.FirstOrDefault(texture => texture.TextureTypeName == inTypeName);

    public string GetTextureName(string inTypeName) => FindTextureByTypeName(inTypeName)?.TextureName ?? "";

    /// <summary>Returns "archive/asset" for a texture at "folder/archive/asset", otherwise an empty string.</summary>
    public string GetTextureNameNoPath(string inTypeName) =>
        GetTextureName(inTypeName).Split('/') is [_, var archive, var asset] ? $"{archive}/{asset}" : "";

    /// <summary>True for a part of a group item, which menus leave out.</summary>
    public bool IsSubPart() => Relationship is [{ Type: "GroupChild" }, ..];

    public bool HasCategory(int inCategoryID) =>
        Category != null && Array.Exists(Category, category => category.CategoryId == inCategoryID);

    public bool HasAttribute(string inKey) =>
        Attribute != null && Array.Exists(Attribute, attribute => attribute.Key == inKey);

    /// <summary>Returns the first value of the key that can be converted to the type, or the default.</summary>
    public T GetAttribute<T>(string inKey, T inDefault)
    {
        foreach (var attribute in Attribute ?? [])
            if (attribute.Key == inKey && Convert(attribute.Value ?? "", typeof(T)) is T value)
                return value;
        return inDefault;
    }

    /// <summary>Returns the id of the first item that is linked in this way, or 0.</summary>
    public int GetIDFromRelationship(string inType) =>
        Relationship?.FirstOrDefault(link => link.Type == inType)?.ItemId ?? 0;

    /// <summary>Returns the expiry date, or null if there is none or it can't be read.</summary>
    public ExpireData? GetExpireData()
    {
        if (
            !HasAttribute("ExpireDate") || GetAttribute("ExpireDate", Never).Split(',') is not [var date, var frequency]
        )
            return null;
        return
            DateTime.TryParse(date, CultureInfo.InvariantCulture, out var day)
            && int.TryParse(frequency, CultureInfo.InvariantCulture, out var number)
            ? new ExpireData(day, number)
            : null;
    }

    public void CheckNewState() => IsNew = GetAttribute("New", false);

    public void DumpData()
    {
        var lines = new List<string>
        {
            "",
            "GET_ITEM RECEIVED:",
            $"Name {ItemName}",
            $"Asset {AssetName}",
            $"Icon {IconName}",
            $"Rollover {Rollover?.ResourceName}",
            $"Description {Description}",
            $"Geometry2 {Geometry2}",
        };
        lines.AddRange(
            (Texture ?? []).Select(texture =>
                $"Texture {texture.TextureName}, {texture.TextureTypeName}, {texture.OffsetX}, {texture.OffsetY}"
            )
        );
        lines.AddRange((Category ?? []).Select(category => $"Category {category.CategoryId} {category.CategoryName}"));
        lines.AddRange((Relationship ?? []).Select(link => $"Relationship {link.Type} {link.ItemId}"));
        if (RankId != null)
            lines.Add($"Rank {RankId}");
        lines.Add($"Cost {Cost}, uses {Uses}, inventory maximum {InventoryMax}, creative points {CreativePoints}");
        ZVDebug.LogError(string.Join('\n', lines));
    }

    private static object? Convert(string text, Type type)
    {
        if (type == typeof(string))
            return text;
        if (type == typeof(int))
            return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole : null;
        if (type == typeof(float))
            return float.TryParse(
                text,
                NumberStyles.Float | NumberStyles.AllowThousands,
                CultureInfo.InvariantCulture,
                out var number
            )
                ? number
                : null;
        if (type == typeof(DateTime))
            return DateTime.TryParse(text, CultureInfo.InvariantCulture, out var date) ? date : null;
        if (type == typeof(bool))
            return text.ToLowerInvariant() switch
            {
                "t" or "1" or "true" => true,
                "f" or "0" or "false" => false,
                _ => null,
            };
        return null;
    }
}
