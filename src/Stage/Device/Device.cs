namespace Zidaz;

/// <summary>The device under the game: its facts, and the few things that the game can ask of it.</summary>
public static class Device
{
    /// <summary>Milliseconds in which a system without a fitting program says so.</summary>
    private const int LongestSearch = 500;

    /// <summary>Values of <see cref="SleepTimeout"/>: the screen stays on, or sleeps when the system says so.</summary>
    public const int NeverSleep = -1;
    public const int SleepAsSystem = -2;

    static Device() =>
        Stage.Resetting += () =>
        {
            Facts = new DeviceFacts();
            SleepTimeout = SleepAsSystem;
            FullScreen = false;
            OpenedAddresses.Clear();
        };

    public static DeviceFacts Facts { get; set; } = new();

    /// <summary>Seconds without input until the screen may sleep, or <see cref="NeverSleep"/> or <see cref="SleepAsSystem"/>.</summary>
    public static int SleepTimeout { get; set; } = SleepAsSystem;

    /// <summary>Changes at the end of the tick.</summary>
    public static bool FullScreen { get; set; }

    /// <summary>Addresses that <see cref="OpenAddress"/> was asked for; headless they are only noted here.</summary>
    public static List<string> OpenedAddresses { get; } = [];

    /// <summary>Shows a web page in the system's browser: absolute http and https addresses only. False if it refuses.</summary>
    public static bool OpenAddress(string address)
    {
        address = WebRequests.Resolve(address);
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warn($"{address} is no web page.");
            return false;
        }
        OpenedAddresses.Add(page.AbsoluteUri);
        return Open(page.AbsoluteUri);
    }

    /// <summary>Shows a file in the program that the system has for it.</summary>
    public static bool OpenFile(string path) => File.Exists(path) && Open(path);

    private static bool Open(string what)
    {
        if (Stage.Headless)
            return true;
        try
        {
            using var program = System.Diagnostics.Process.Start(
                new System.Diagnostics.ProcessStartInfo(what) { UseShellExecute = true }
            );
            // Windows knows before it begins; elsewhere a helper looks for the program.
            return program == null
                || OperatingSystem.IsWindows()
                || !program.WaitForExit(LongestSearch)
                || program.ExitCode == 0;
        }
        catch (System.ComponentModel.Win32Exception e)
        {
            Log.Warn($"Nothing opens {what}: {e.Message}");
            return false;
        }
    }
}
