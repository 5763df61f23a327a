/*
 * Outcome of saving a pet, read from XML; if the answer has no RaisedPetSetResult element, the
 * result keeps its initial value, Success.
 */
namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Response to saving a pet.</summary>
[XmlRoot("SetRaisedPetResponse")]
public class SetRaisedPetResponse
{
    [XmlElement("ErrorMessage")]
    public string? ErrorMessage { get; set; }

    [XmlElement("RaisedPetSetResult")]
    public RaisedPetSetResult RaisedPetSetResult { get; set; } = RaisedPetSetResult.Success;

    [XmlElement("cir")]
    public CommonInventoryResponse? UserCommonInventoryResponse { get; set; }
}
