namespace DEZidaz.Store;

using System.Xml.Serialization;

/// <summary>Entry in a store's list of popular items.</summary>
public class PopularStoreItem
{
    [XmlElement("id")]
    public int ItemID;

    [XmlElement("c")]
    public int Rank;
}
