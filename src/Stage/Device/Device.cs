namespace Zidaz;

/// <summary>The device under the game: its facts, and the few things that the game can ask of it.</summary>
public static class Device
{
    public static DeviceFacts Facts { get; set; } = new();

    /// <summary>Seconds without input until the screen may sleep; -1 never, -2 as the system has it.</summary>
    public static int SleepTimeout { get; set; } = -2;

    /// <summary>Changes at the end of the tick.</summary>
    public static bool FullScreen { get; set; }

    /// <summary>Addresses that <see cref="OpenAddress"/> was asked for; headless they are only noted here.</summary>
    public static List<string> OpenedAddresses { get; } = [];

    /// <summary>Shows a web page in the system's browser: absolute http and https addresses only. False if it refuses.</summary>
    public static bool OpenAddress(string address) => throw new NotImplementedException();
}
