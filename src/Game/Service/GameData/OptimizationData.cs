namespace DEZidaz;

using System.Xml.Serialization;

public class OptimizationData
{
    public int UpdateFrequency = 1;

    /// <summary>Free memory that counts as low, in MB.</summary>
    public MinMax LowMemoryThreshold = new(0, 15);

    /// <summary>Free memory that counts as medium, in MB.</summary>
    public MinMax MediumMemoryThreshold = new(20, 35);

    /// <summary>Free memory that counts as high, in MB.</summary>
    public MinMax HighMemoryThreshold = new(40, 99999);
    public LevelData? GlobalLevelData;

    [XmlElement("LevelData")]
    public List<LevelData>? SpecificLevelData;

    /// <summary>Lowest good frame rate, in frames per second.</summary>
    public int GoodFPS = 15;
}
