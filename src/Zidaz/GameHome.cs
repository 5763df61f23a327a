namespace Zidaz.Program;

using Zidaz.Services;

/// <summary>Where one game lives: its folder, which nobody else may use meanwhile, and its home server.</summary>
public sealed class GameHome : IAsyncDisposable
{
    private readonly FileStream mLock;
    private readonly Task<HomeServer> mServer;

    private GameHome(string folder, string content, FileStream @lock)
    {
        mLock = @lock;
        Files.Home = Path.Combine(folder, "game");
        Files.App = content;
        mServer = Task.Run(() => StartServer(folder, content));
        WebRequests.Opening = mServer;
    }

    /// <summary>The server, as soon as it answers.</summary>
    public Task<HomeServer> Server => mServer;

    /// <summary>Null if another game uses the folder. Without a name it is a new temporary one.</summary>
    public static GameHome? Open(string? folder, string content)
    {
        folder = folder == null ? Files.MakeTemporary() : Directory.CreateDirectory(folder).FullName;
        try { return new GameHome(folder, content, new FileStream(Path.Combine(folder, "in-use"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose)); }
        catch (IOException) { return null; }
    }

    public async ValueTask DisposeAsync()
    {
        StoredSettings.Save();
        await (await mServer).DisposeAsync();
        await mLock.DisposeAsync();
    }

    private static async Task<HomeServer> StartServer(string folder, string content)
    {
        var settings = DEZidaz.ProductSettings.pInstance ?? throw new InvalidOperationException("The product's settings are missing.");
        var details = settings.GetProductDetails()!;
        var server = await HomeServer.Start(new HomeServerOptions
        {
            DataFolder = Path.Combine(folder, "home"),
            ContentFolder = Path.Combine(content, ContentFolder.Delivered),
            ProductName = settings._ProductName,
            ProductID = details._ProductID,
            ProductVersion = details._ProductVersion,
            ApiKey = details._ApiKey,
            Secret = details._Secret,
            ConfigurationKey = settings.GetEnvironmentDetails(DEZidaz.Environment.LIVE)!._MainXMLEncryptionKey,
            Log = Log.Info,
        });
        WebRequests.HomeAddress = server.Address;
        return server;
    }
}
