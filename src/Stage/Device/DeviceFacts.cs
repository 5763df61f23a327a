namespace Zidaz;

using System.ComponentModel;

/// <summary>
/// Properties of the device as reported to the game, which expects a tablet whose mouse acts as a finger. Without a
/// window all values are fixed and generous; otherwise the window replaces them by those of the real machine.
/// </summary>
public record DeviceFacts
{
    private readonly long? mFreeMemory;
    private readonly long? mFreeStorage;

    /// <summary>Fixed like the model, because layouts and quality limits depend on it.</summary>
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

    /// <summary>True for touch screens. If false, a mouse is used, and carried objects also follow it while no button is pressed.</summary>
    public bool IsMobile { get; init; } = true;

    public int SystemMemoryMB => (int)(TotalMemory >> 20);

    /// <summary>All memory and storage in bytes.</summary>
    public long TotalMemory { get; init; } = 4L << 30;
    public long UsedMemory => TotalMemory - FreeMemory;
    public long FreeMemory
    {
        get => mFreeMemory ?? Hardware?.FreeMemory ?? TotalMemory / 4 * 3;
        init => mFreeMemory = value;
    }
    public long FreeStorage
    {
        get => mFreeStorage ?? Hardware?.FreeStorage ?? 16L << 30;
        init => mFreeStorage = value;
    }

    /// <summary>Language code in the form "en-US".</summary>
    public string Language { get; init; } = "en-US";

    /// <summary>Only false if a test simulates a missing network; all web requests then fail.</summary>
    public bool HasNetwork { get; init; } = true;

    /// <summary>Source of the values that change at run time.</summary>
    internal HardwareInfo? Hardware { get; init; }

    /// <summary>Returns a copy with one property changed, such as "Language=de-DE", for tests. Null if the name or value is invalid.</summary>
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
