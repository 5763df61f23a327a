/*
 * Body that XmlSerializer writes with the short element names below instead of the property names.
 * An unset number, flag or ID that is nullable is written as an empty xsi:nil element, an unset
 * array or pet is left out, and PetTypeID is written even as 0.
 */
namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Request body for creating or saving a pet.</summary>
[XmlRoot("RPR")]
public class RaisedPetRequest
{
    [XmlElement("ptid")]
    public int PetTypeID { get; set; }

    [XmlElement("uid")]
    public Guid? UserID { get; set; }

    [XmlElement("SASP")]
    public bool? SetAsSelectedPet { get; set; }

    [XmlElement("USOP")]
    public bool? UnSelectOtherPets { get; set; }

    [XmlElement("pgid")]
    public int? ProductGroupID { get; set; }

    [XmlElement("cid")]
    public int? ContainerId { get; set; }

    /// <summary>Inventory changes, applied in the same transaction.</summary>
    [XmlElement("cir")]
    public CommonInventoryRequest[]? CommonInventoryRequests { get; set; }

    [XmlElement("rpd")]
    public RaisedPetData? RaisedPetData { get; set; }
}
