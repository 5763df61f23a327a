/*
 * Maps the short XML names of a store's data to fields. StoreData.SetStoreData takes it over and
 * treats missing items, sales and popular entries as empty.
 */
namespace DEZidaz.Store;

using System.Xml.Serialization;

/// <summary>Store and its items, as defined on the server.</summary>
[XmlRoot("S")]
public class ItemsInStoreData
{
    [XmlElement("i")]
    public int? ID;

    [XmlElement("s")]
    public string? StoreName;

    [XmlElement("d")]
    public string? Description;

    [XmlElement("is")]
    public ItemData[]? Items;

    [XmlElement("ss")]
    public ItemsInStoreDataSale[]? SalesAtStore;

    [XmlElement("pitem")]
    public PopularStoreItem[]? PopularItems;
}
