namespace DEZidaz;

using System.Xml.Serialization;

public class OptimizationData
{
    public LevelData? GlobalLevelData;
    [XmlElement("LevelData")] public List<LevelData>? SpecificLevelData;

    /// <summary>Pictures a second that count as good.</summary>
    public int GoodFPS = 15;
}
