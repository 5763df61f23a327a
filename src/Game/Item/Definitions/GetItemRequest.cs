namespace DEZidaz.Item;

using System.Xml.Serialization;

public class GetItemRequest
{
    public int ProductGroupID;

    [XmlElement("ItemIDs")]
    public List<int> ItemIDs = [];
}
