/*
 * Names the stores that StoreService.GetStore asks for in one call.
 */
namespace DEZidaz.Store;

using System.Xml.Serialization;

public class GetStoreRequest
{
    [XmlElement("StoreIDs")]
    public int[]? StoreIDs;

    [XmlElement("PIF")]
    public bool GetPopularItems = true;
}
