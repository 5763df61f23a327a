namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>Asks for a new pet, or brings a changed one.</summary>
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

    /// <summary>What it costs or gives, in the same stroke.</summary>
    [XmlElement("cir")]
    public CommonInventoryRequest[]? CommonInventoryRequests { get; set; }

    [XmlElement("rpd")]
    public RaisedPetData? RaisedPetData { get; set; }
}
