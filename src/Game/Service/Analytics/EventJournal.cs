namespace DEZidaz;

using System.Globalization;

/// <summary>
/// Log file for analytics events, in the game's own folder. Only the family can read it: nothing leaves the machine, and no names are
/// recorded.
/// </summary>
internal static class EventJournal
{
    private const string Path = "/data/events.log";
    private const int LargestFile = 1 << 20;

    private const string Heading =
        "This file stays on this computer: the game doesn't send it to anybody. Some events are named after advertising and social networks, but the game never contacts them.";

    public static void Write(string service, string name, Dictionary<string, object>? parameters)
    {
        var values = string.Concat(
            (parameters ?? []).Select(entry =>
                $" {entry.Key}={Convert.ToString(entry.Value, CultureInfo.InvariantCulture)}"
            )
        );
        try
        {
            bool isFull;
            using (var writer = (StreamWriter)Files.OpenWriter(Path, append: true))
            {
                if (writer.BaseStream.Position == 0)
                    writer.WriteLine(Heading);
                writer.WriteLine($"{DateTime.UtcNow:s} {service} {name}{values}");
                isFull = writer.BaseStream.Position > LargestFile;
            }
            if (isFull)
                Files.Move(Path, Path + ".old");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The event {name} can't be written: {e.Message}");
        }
    }
}
