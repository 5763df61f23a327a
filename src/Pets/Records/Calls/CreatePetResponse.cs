namespace DEZidaz.Pet;

using System.Xml.Serialization;

[XmlRoot("CPR")]
public class CreatePetResponse
{
    [XmlElement("rpd")]
    public RaisedPetData? RaisedPetData { get; set; }

    [XmlElement("cir")]
    public CommonInventoryResponse? UserCommonInventoryResponse { get; set; }
}
