namespace Zidaz;

/// <summary>All requests on their way.</summary>
public static class WebRequests
{
    /// <summary>What "http://home/" and "https://home/" stand for; the program sets it at the start.</summary>
    public static string HomeAddress { get; set; } = "";

    internal static void Advance() { }
}
