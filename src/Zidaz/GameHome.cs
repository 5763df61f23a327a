namespace Zidaz.Program;

using Zidaz.Services;

/// <summary>Where one game lives: its folder, which nobody else may use meanwhile, and its home server.</summary>
public sealed class GameHome : IAsyncDisposable
{
    private readonly FileStream mLock;
    private readonly (string Folder, string Content, bool OverHttp) mPlace;
    private Task<HomeServer> mServer;

    private GameHome(string folder, string content, bool overHttp, FileStream @lock)
    {
        mLock = @lock;
        mPlace = (folder, content, overHttp);
        Files.Home = Path.Combine(folder, "game");
        Files.App = content;
        mServer = Task.Run(() => StartServer(folder, content, overHttp));
        mServer.ContinueWith(start => Log.Error($"The home server can't start: {start.Exception!.GetBaseException().Message}"), TaskContinuationOptions.OnlyOnFaulted);
        WebRequests.Opening = mServer;
    }

    /// <summary>The server, as soon as it answers.</summary>
    public Task<HomeServer> Server => mServer;

    /// <summary>Null if another game uses the folder. Without a name it is a new temporary one.</summary>
    /// <param name="overHttp">The game downloads its content instead of reading it where it lies.</param>
    public static GameHome? Open(string? folder, string content, bool overHttp = false)
    {
        folder = folder == null ? Files.MakeTemporary() : Directory.CreateDirectory(folder).FullName;
        try { return new GameHome(folder, content, overHttp, new FileStream(Path.Combine(folder, "in-use"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose)); }
        catch (IOException) { return null; }
    }

    /// <summary>Takes the server away for a while, as a test of the game's patience.</summary>
    internal async Task StopServer() => await (await mServer).DisposeAsync();

    /// <summary>Where it was before.</summary>
    internal async Task RestartServer()
    {
        var port = new Uri((await mServer).Address).Port;
        mServer = StartServer(mPlace.Folder, mPlace.Content, mPlace.OverHttp, port);
        await mServer;
    }

    public async ValueTask DisposeAsync()
    {
        StoredSettings.Save();
        if (!mServer.IsFaulted) await (await mServer).DisposeAsync();
        await mLock.DisposeAsync();
    }

    private static async Task<HomeServer> StartServer(string folder, string content, bool overHttp, int port = 0)
    {
        var settings = DEZidaz.ProductSettings.pInstance ?? throw new InvalidOperationException("The product's settings are missing.");
        var details = settings.GetProductDetails()!;
        var scenes = Library.SceneNames;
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
            HasScene = scenes.Contains,
            DeliversOverHttp = overHttp,
            Port = port,
            Log = Log.Info,
        });
        WebRequests.HomeAddress = server.Address;
        return server;
    }
}
