namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Response with a new pet and the inventory changes that came with it.</summary>
[XmlRoot("CPR")]
public class CreatePetResponse
{
    [XmlElement("rpd")]
    public RaisedPetData? RaisedPetData { get; set; }

    [XmlElement("cir")]
    public CommonInventoryResponse? UserCommonInventoryResponse { get; set; }
}
