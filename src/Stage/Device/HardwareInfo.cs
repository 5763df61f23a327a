namespace Zidaz;

using System.Runtime.InteropServices;

/// <summary>Reads the properties of the real computer.</summary>
internal sealed class HardwareInfo
{
    public long FreeMemory
    {
        get
        {
            // Available memory includes caches that the system can free. Only Linux reports it.
            if (OperatingSystem.IsLinux() && ReadKilobytes("/proc/meminfo", "MemAvailable") is { } free)
                return free << 10;
            var memory = GC.GetGCMemoryInfo(GCKind.Any);
            return memory.TotalAvailableMemoryBytes - memory.MemoryLoadBytes;
        }
    }

    public long FreeStorage => new DriveInfo(Files.Home).AvailableFreeSpace;

    /// <summary>Returns the properties of this computer, with those of its graphics driver and the user's language.</summary>
    public static DeviceFacts Measure(DeviceFacts facts, string graphics, string language) =>
        facts with
        {
            System = RuntimeInformation.OSDescription,
            Processor = FindProcessor(),
            ProcessorCount = Environment.ProcessorCount,
            Graphics = graphics,
            Language = language,
            TotalMemory = GC.GetGCMemoryInfo(GCKind.Any).TotalAvailableMemoryBytes,
            Hardware = new HardwareInfo(),
        };

    private static string FindProcessor()
    {
        var name = OperatingSystem.IsLinux()
            ? ReadLine("/proc/cpuinfo", "model name")
            : Environment.GetEnvironmentVariable("PROCESSOR_IDENTIFIER");
        return name ?? RuntimeInformation.ProcessArchitecture.ToString();
    }

    private static long? ReadKilobytes(string file, string name) =>
        ReadLine(file, name) is { } text && long.TryParse(text.Split(' ')[0], out var number) ? number : null;

    private static string? ReadLine(string file, string name)
    {
        try
        {
            foreach (var line in File.ReadLines(file))
                if (line.StartsWith(name, StringComparison.Ordinal))
                    return line[(line.IndexOf(':') + 1)..].Trim();
        }
        catch (IOException) { }
        return null;
    }
}
