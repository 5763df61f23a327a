/*
 * Carries the stores that ItemStoreDataLoader.Take matches to its requests by ID.
 */
namespace DEZidaz.Store;

using System.Xml.Serialization;

public class GetStoreResponse
{
    [XmlElement("Stores")]
    public ItemsInStoreData[]? Stores;
}
