namespace Zidaz;

/// <summary>Access to the device: its properties, screen sleep, full screen, and opening web pages and files.</summary>
public static class Device
{
    /// <summary>Milliseconds to wait for the system to report that no program can open the file.</summary>
    private const int LongestSearch = 500;

    /// <summary>Special values of <see cref="SleepTimeout"/>: the screen stays on, or the system's setting applies.</summary>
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

    /// <summary>Seconds without input after which the screen may sleep, or one of the two constants above.</summary>
    public static int SleepTimeout { get; set; } = SleepAsSystem;

    /// <summary>Full screen or window mode. Takes effect at the end of the tick.</summary>
    public static bool FullScreen { get; set; }

    /// <summary>Addresses passed to <see cref="OpenAddress"/>. Without a window they are only recorded here, for tests.</summary>
    public static List<string> OpenedAddresses { get; } = [];

    /// <summary>Opens a web page in the system's browser. Only absolute http and https addresses are allowed; returns false if that fails.</summary>
    public static bool OpenAddress(string address)
    {
        address = WebRequests.Resolve(address);
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warn($"{address} isn't a web address.");
            return false;
        }
        OpenedAddresses.Add(page.AbsoluteUri);
        return Open(page.AbsoluteUri);
    }

    /// <summary>Opens a file in the system's default program.</summary>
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
            // Windows reports failures immediately; on other systems a helper process searches for the program.
            return program == null
                || OperatingSystem.IsWindows()
                || !program.WaitForExit(LongestSearch)
                || program.ExitCode == 0;
        }
        catch (System.ComponentModel.Win32Exception e)
        {
            Log.Warn($"No program can open {what}: {e.Message}");
            return false;
        }
    }
}
