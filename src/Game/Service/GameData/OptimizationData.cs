namespace DEZidaz;

using System.Xml.Serialization;

public class OptimizationData
{
    public int UpdateFrequency = 1;

    /// <summary>MB of free memory that count as little, some and plenty.</summary>
    public MinMax LowMemoryThreshold = new(0, 15);
    public MinMax MediumMemoryThreshold = new(20, 35);
    public MinMax HighMemoryThreshold = new(40, 99999);
    public LevelData? GlobalLevelData;

    [XmlElement("LevelData")]
    public List<LevelData>? SpecificLevelData;

    /// <summary>Pictures a second that count as good.</summary>
    public int GoodFPS = 15;
}
