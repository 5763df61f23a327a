namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Highest quality level for certain devices.</summary>
public class DeviceQualityLimit
{
    public string? MaxQualityLevel;
    public int MinShaderLevel;
    public bool SupportsShadows;

    /// <summary>The device must have more graphics memory than this, in MB.</summary>
    public int GraphicsMemorySize;

    /// <summary>Device models to which the limit applies. Without any, it applies to none.</summary>
    [XmlElement("DeviceName")]
    public List<string>? DeviceName;

    internal bool Fits(DeviceFacts device) =>
        device.ShaderLevel >= MinShaderLevel
        && (device.SupportsShadows || !SupportsShadows)
        && GraphicsMemorySize < device.GraphicsMemoryMB
        && DeviceName != null
        && DeviceName.Contains(device.Model);
}
