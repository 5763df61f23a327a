namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>The server's record of a growth stage, named after a <see cref="RaisedPetStage"/>.</summary>
[SceneRecord]
[XmlRoot("RPGS")]
public class RaisedPetGrowthState
{
    [XmlElement("id")]
    public int GrowthStateID;

    [XmlElement("n")]
    public string Name = "";

    [XmlElement("ptid")]
    public int PetTypeID;

    /// <summary>Position in the order of growth.</summary>
    [XmlElement("o")]
    public int Order;
}
