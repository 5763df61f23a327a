namespace Zidaz.Tests;

using Zidaz.Services;

/// <summary>For tests that ask the home server's parts themselves: neither a product nor keys.</summary>
public static class BareServer
{
    /// <param name="contentFolder">The built content if none is named.</param>
    public static HomeServerOptions OptionsFor(string dataFolder, string? contentFolder = null) =>
        new()
        {
            DataFolder = dataFolder,
            ContentFolder = contentFolder ?? Path.Combine(ContentFolder.Path, ContentFolder.Delivered),
            ProductName = "",
            ProductID = 0,
            ProductVersion = "",
            ApiKey = "",
            Secret = "",
            ConfigurationKey = "",
        };
}
