namespace Zidaz.Tests;

using Zidaz.Services;

/// <summary>Server options for tests that call classes of the home server directly, without a product or keys.</summary>
public static class BareServer
{
    /// <param name="contentFolder">Defaults to the built content.</param>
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
