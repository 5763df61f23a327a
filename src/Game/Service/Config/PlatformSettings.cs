namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Settings for a class of devices.</summary>
public class PlatformSettings
{
    [XmlAttribute]
    public string? Name;

    /// <summary>Names of device classes, or parts of them. Without any, the settings apply to all classes.</summary>
    [XmlElement("Platform")]
    public string[]? Platform;

    [XmlElement("LowEndGPU")]
    public string[]? LowEndGPU;
    public MaxMMOData? MaxMMOData;
    public bool IsLowPerformance;
    public bool IsLowMemory;
    public bool MMODefaultState;

    /// <summary>Folder that replaces "/Mid/" in locations.</summary>
    public string? Bundles;
    public int DownloadTextureSize;

    [XmlElement("RealTimeShadow")]
    public bool IsRealTimeShadow;
    public GraphicsSettings? GraphicsSettings;
}
