namespace DEZidaz.Item;

using System.Xml.Serialization;

/// <summary>Request for several item definitions.</summary>
public class GetItemRequest
{
    public int ProductGroupID;

    [XmlElement("ItemIDs")]
    public List<int> ItemIDs = [];
}
