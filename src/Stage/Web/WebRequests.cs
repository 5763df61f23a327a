namespace Zidaz;

using System.Diagnostics;
using System.Security.Cryptography;

/// <summary>Keeps track of all web requests in progress, and resolves the address of the home server.</summary>
public static class WebRequests
{
    /// <summary>Name of the header with the <see cref="HomeKey"/>.</summary>
    public const string HomeKeyHeader = "X-Home-Key";

    private static readonly List<WebRequest> Running = [];

    static WebRequests() =>
        Stage.Resetting += () =>
        {
            foreach (var request in Running.ToArray())
                request.Abort();
            Running.Clear();
        };

    /// <summary>Real address of the home server, which replaces "http://home" and "https://home". Set by the program at start-up.</summary>
    public static string HomeAddress { get; set; } = "http://home.invalid";

    /// <summary>
    /// Key that every request to the home server must have, so that nobody else on this computer can use it. Random at each start, and
    /// never stored.
    /// </summary>
    public static string HomeKey { get; } = RandomNumberGenerator.GetHexString(32);

    /// <summary>Completes when the home server has started. Requests to it wait for this, so that the game needn't.</summary>
    internal static Task Opening { get; set; } = Task.CompletedTask;

    /// <summary>Number of unfinished requests. The window waits for them before it closes.</summary>
    internal static int Open => Running.Count;

    internal static void Add(WebRequest request) => Running.Add(request);

    internal static void Advance()
    {
        if (Running.Count == 0)
            return;
        if (Stage.Headless)
            Wait();
        for (var i = Running.Count - 1; i >= 0; i--)
        {
            Running[i].Poll();
            if (Running[i].IsDone)
                Running.RemoveAt(i);
        }
    }

    internal static bool IsHome(string address) => HomeName(address) != null;

    /// <summary>Replaces the name of the home server by its real address.</summary>
    internal static string Resolve(string address) =>
        HomeName(address) is { } name ? HomeAddress + address[name.Length..] : address;

    /// <summary>Returns the local path for an address such as "file:///cache/a.png" or "jar:file:///app!/x.xml", or null for a web address.</summary>
    internal static string? FindFile(string address)
    {
        if (address.StartsWith("jar:", StringComparison.OrdinalIgnoreCase))
            address = address[4..];
        if (!address.StartsWith("file://", StringComparison.OrdinalIgnoreCase))
            return null;
        var path = Uri.UnescapeDataString(address[7..].Split('?')[0]);
        return path.StartsWith("/app!", StringComparison.Ordinal) ? "/app" + path[5..] : path;
    }

    private static string? HomeName(string address)
    {
        foreach (var name in (ReadOnlySpan<string>)["http://home", "https://home"])
            if (
                address.StartsWith(name, StringComparison.OrdinalIgnoreCase)
                && (address.Length == name.Length || address[name.Length] is '/' or '?')
            )
                return name;
        return null;
    }

    private static void Wait()
    {
        foreach (var request in Running)
        {
            if (request.IsDone || request.Exchange!.Reply.IsCompleted || request.Waited >= BackgroundTasks.Timeout)
                continue;
            // The start of the home server doesn't count toward the timeout of the request.
            if (IsHome(request.Address))
                Task.WaitAny([Opening], BackgroundTasks.Timeout);
            var start = Stopwatch.GetTimestamp();
            request.Exchange.Reply.Wait(BackgroundTasks.Timeout - request.Waited);
            request.Waited += Stopwatch.GetElapsedTime(start);
        }
    }
}
