namespace Zidaz.Program;

using System.Collections.Concurrent;
using DEZidaz;
using Zidaz.Services;

/// <summary>Where one game lives: its folder, which nobody else may use meanwhile, and its home server.</summary>
public sealed class GameHome : IAsyncDisposable
{
    // What the system answers when another program holds the file.
    private const int SharingViolation = unchecked((int)0x80070020);
    private const int WouldBlock = 11;
    private const int WouldBlockOnMac = 35;

    private readonly FileStream mLock;
    private readonly (string Folder, string Content, bool OverHttp) mPlace;
    private Task<HomeServer> mServer;
    private volatile bool mIsFull;
    private volatile bool mWasRescued;

    private GameHome(string folder, string content, bool overHttp, FileStream @lock)
    {
        mLock = @lock;
        mPlace = (folder, content, overHttp);
        Files.Home = Path.Combine(folder, "game");
        Files.App = content;
        Folder = folder;
        // The settings are read before the server begins: without the rights to them nothing is left open.
        var isLost = !StoredSettings.Has(LoginManager.InstallKey) && Directory.Exists(Path.Combine(folder, "home"));
        StartAgain();
        if (isLost)
            RestoreSettings();
    }

    public string Folder { get; }

    /// <summary>The disk has no room for what was to be saved last.</summary>
    public bool IsFull => mIsFull;

    /// <summary>The family's data was damaged; a grown-up has to know.</summary>
    public bool WasRescued
    {
        get => mWasRescued;
        set => mWasRescued = value;
    }

    /// <summary>Letters for grown-ups that couldn't be sent.</summary>
    public ConcurrentQueue<string> Letters { get; } = [];

    /// <summary>The server, as soon as it answers.</summary>
    public Task<HomeServer> Server => mServer;

    /// <summary>Without a name the folder is a new temporary one.</summary>
    /// <exception cref="FolderInUseException">Another game uses it.</exception>
    /// <param name="overHttp">The game downloads its content instead of reading it where it lies.</param>
    public static GameHome Open(string? folder, string content, bool overHttp = false)
    {
        folder = folder == null ? Files.MakeTemporary() : Directory.CreateDirectory(folder).FullName;
        // Nobody else on this computer may read what a family keeps. What comes back from a backup may be write-protected.
        if (!OperatingSystem.IsWindows())
            foreach (
                var part in new[] { folder, Path.Combine(folder, "game"), Path.Combine(folder, "home") }.Where(
                    Directory.Exists
                )
            )
                File.SetUnixFileMode(part, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        FileStream @lock;
        try
        {
            @lock = new FileStream(
                Path.Combine(folder, "in-use"),
                FileMode.Create,
                FileAccess.Write,
                FileShare.None,
                1,
                FileOptions.DeleteOnClose
            );
        }
        catch (IOException e) when (e.HResult is SharingViolation or WouldBlock or WouldBlockOnMac)
        {
            throw new FolderInUseException(folder);
        }
        try
        {
            return new GameHome(folder, content, overHttp, @lock);
        }
        catch
        {
            @lock.Dispose();
            throw;
        }
    }

    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(mServer))]
    internal void StartAgain()
    {
        mServer = Task.Run(() => StartServer());
        WebRequests.Opening = mServer;
    }

    /// <summary>Takes the server away for a while, as a test of the game's patience.</summary>
    internal async Task StopServer() => await (await mServer).DisposeAsync();

    /// <summary>Where it was before.</summary>
    internal async Task RestartServer()
    {
        var port = new Uri((await mServer).Address).Port;
        mServer = StartServer(port);
        await mServer;
    }

    public async ValueTask DisposeAsync()
    {
        StoredSettings.Save();
        if (!mServer.IsFaulted)
            await (await mServer).DisposeAsync();
        await mLock.DisposeAsync();
    }

    // The device's settings are lost or damaged: the server still knows whose they were.
    private void RestoreSettings()
    {
        try
        {
            var (email, guest) = mServer.GetAwaiter().GetResult().LastLogin;
            LoginManager.Restore(email, guest);
        }
        catch (Exception e)
        {
            Log.Error($"Nobody can tell who played here: {e.Message}");
        }
    }

    private async Task<HomeServer> StartServer(int port = 0)
    {
        var (folder, content, overHttp) = mPlace;
        var settings = DEZidaz.ProductSettings.pInstance
            ?? throw new InvalidOperationException("The product's settings are missing.");
        var details = settings.GetProductDetails()!;
        var scenes = Library.SceneNames;
        var server = await HomeServer.Start(
            new HomeServerOptions
            {
                DataFolder = Path.Combine(folder, "home"),
                FamilyFolder = Path.GetFullPath(folder),
                ContentFolder = Path.Combine(content, ContentFolder.Delivered),
                ProductName = settings._ProductName,
                ProductID = details._ProductID,
                ProductVersion = details._ProductVersion,
                ApiKey = details._ApiKey,
                Secret = details._Secret,
                ConfigurationKey = settings.GetEnvironmentDetails(DEZidaz.Environment.LIVE)!._MainXMLEncryptionKey,
                HasScene = scenes.Contains,
                Random = Chance.FirstSeed is { } seed ? new Random(seed) : Random.Shared,
                DeliversOverHttp = overHttp,
                Port = port,
                Log = Log.Info,
                Warn = Log.Warn,
                HasRoom = hasRoom => mIsFull = !hasRoom,
                Rescued = () => mWasRescued = true,
                KeepsLetter = Letters.Enqueue,
            }
        );
        WebRequests.HomeAddress = server.Address;
        return server;
    }
}
