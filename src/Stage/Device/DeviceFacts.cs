namespace Zidaz;

/// <summary>What the platform answers. The game behaves as on a tablet whose mouse is a finger.</summary>
public record DeviceFacts
{
    public string Name { get; init; } = "Zidaz Tablet";
    public string Model { get; init; } = "Zidaz Tablet 1";
    public string System { get; init; } = "Android OS 13";
    public string Processor { get; init; } = "Processor";
    public int ProcessorCount { get; init; } = 8;
    public string Graphics { get; init; } = "Graphics";
    public int GraphicsMemoryMB { get; init; } = 1024;
    public int ShaderLevel { get; init; } = 50;
    public bool SupportsShadows { get; init; } = true;
    public bool IsHandheld { get; init; } = true;
    public int SystemMemoryMB { get; init; } = 4096;
    public long TotalMemory { get; init; } = 4L << 30;
    public long UsedMemory { get; init; } = 1L << 30;
    public long FreeMemory { get; init; } = 3L << 30;
    public long FreeStorage { get; init; } = 16L << 30;

    /// <summary>In the form "en-US".</summary>
    public string Language { get; init; } = "en-US";

    /// <summary>False only when a test takes the network away; then every request ends without an answer.</summary>
    public bool HasNetwork { get; init; } = true;
}
