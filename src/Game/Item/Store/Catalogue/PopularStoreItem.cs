namespace DEZidaz.Store;

using System.Xml.Serialization;

public class PopularStoreItem
{
    [XmlElement("id")]
    public int ItemID;

    [XmlElement("c")]
    public int Rank;
}
