namespace DEZidaz.Pet;

using System.Xml.Serialization;

/// <summary>A stage as the server knows it: its name is that of a <see cref="RaisedPetStage"/>.</summary>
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

    /// <summary>Its place in the growth of its kind.</summary>
    [XmlElement("o")]
    public int Order;
}
