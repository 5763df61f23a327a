namespace Zidaz;

using System.ComponentModel;

/// <summary>
/// What the platform answers. The game behaves as on a tablet whose mouse is a finger. Without a window all figures are fixed
/// and generous; the window puts those of the machine in their place.
/// </summary>
public record DeviceFacts
{
    private readonly long? mFreeMemory;
    private readonly long? mFreeStorage;

    /// <summary>Fixed, like the model: layouts and quality limits are chosen by them.</summary>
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

    /// <summary>Fingers play. Otherwise a mouse does: what it carries also follows it without a press.</summary>
    public bool IsMobile { get; init; } = true;

    public int SystemMemoryMB => (int)(TotalMemory >> 20);

    /// <summary>All memory and storage in bytes.</summary>
    public long TotalMemory { get; init; } = 4L << 30;
    public long UsedMemory => TotalMemory - FreeMemory;
    public long FreeMemory
    {
        get => mFreeMemory ?? Machine?.FreeMemory ?? TotalMemory / 4 * 3;
        init => mFreeMemory = value;
    }
    public long FreeStorage
    {
        get => mFreeStorage ?? Machine?.FreeStorage ?? 16L << 30;
        init => mFreeStorage = value;
    }

    /// <summary>In the form "en-US".</summary>
    public string Language { get; init; } = "en-US";

    /// <summary>False only when a test takes the network away; then every request ends without an answer.</summary>
    public bool HasNetwork { get; init; } = true;

    /// <summary>Where figures come from that change while the game runs.</summary>
    internal Machine? Machine { get; init; }

    /// <summary>Other facts, for trials, from a text such as "Language=de-DE"; null if there is no such fact or value.</summary>
    public DeviceFacts? With(string change)
    {
        if (
            change.Split('=', 2) is not [var name, var value]
            || typeof(DeviceFacts).GetProperty(name) is not { CanWrite: true } fact
        )
            return null;
        var facts = this with { };
        try
        {
            fact.SetValue(facts, TypeDescriptor.GetConverter(fact.PropertyType).ConvertFromInvariantString(value));
        }
        catch (Exception e) when (e is ArgumentException or FormatException or NotSupportedException)
        {
            return null;
        }
        return facts;
    }
}
