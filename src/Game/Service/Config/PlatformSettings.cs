namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>What holds for one class of devices.</summary>
public class PlatformSettings
{
    [XmlAttribute]
    public string? Name;

    /// <summary>Class names, or parts of them; none serve all.</summary>
    [XmlElement("Platform")]
    public string[]? Platform;

    [XmlElement("LowEndGPU")]
    public string[]? LowEndGPU;
    public MaxMMOData? MaxMMOData;
    public bool IsLowPerformance;
    public bool IsLowMemory;
    public bool MMODefaultState;

    /// <summary>The folder that stands for "/Mid/" in locations.</summary>
    public string? Bundles;
    public int DownloadTextureSize;

    [XmlElement("RealTimeShadow")]
    public bool IsRealTimeShadow;
    public GraphicsSettings? GraphicsSettings;
}
