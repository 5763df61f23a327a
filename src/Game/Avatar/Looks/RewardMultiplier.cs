namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Multiplies the points of one type for a limited time.</summary>
[XmlRoot("ARM")]
public class RewardMultiplier
{
    [XmlElement("PT")]
    public int PointTypeID;

    [XmlElement("MF")]
    public int MultiplierFactor;

    /// <summary>End of the effect.</summary>
    [XmlElement("MET")]
    public DateTime MultiplierEffectTime;
}
