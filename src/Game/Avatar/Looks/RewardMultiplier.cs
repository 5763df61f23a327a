namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>For a while, points of a kind count more.</summary>
[XmlRoot("ARM")]
public class RewardMultiplier
{
    [XmlElement("PT")]
    public int PointTypeID;

    [XmlElement("MF")]
    public int MultiplierFactor;

    /// <summary>When it ends.</summary>
    [XmlElement("MET")]
    public DateTime MultiplierEffectTime;
}
