namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>The best quality level that some devices may use.</summary>
public class DeviceQualityLimit
{
    public string? MaxQualityLevel;
    public int MinShaderLevel;
    public bool SupportsShadows;

    /// <summary>The device's must be larger.</summary>
    public int GraphicsMemorySize;

    /// <summary>Device models; without any the limit is for nobody.</summary>
    [XmlElement("DeviceName")]
    public List<string>? DeviceName;

    internal bool Fits(DeviceFacts device) =>
        device.ShaderLevel >= MinShaderLevel
        && (device.SupportsShadows || !SupportsShadows)
        && GraphicsMemorySize < device.GraphicsMemoryMB
        && DeviceName != null
        && DeviceName.Contains(device.Model);
}
