namespace Zidaz.Program;

using System.Collections.Concurrent;
using DEZidaz;
using Zidaz.Services;

/// <summary>Data folder of one running game, locked against other instances, and the home server that works in it.</summary>
public sealed class GameHome : IAsyncDisposable
{
    // Windows error code for a file that another process has locked.
    private const int SharingViolation = unchecked((int)0x80070020);

    // The same on Linux (EAGAIN).
    private const int WouldBlock = 11;

    // The same on macOS (EAGAIN).
    private const int WouldBlockOnMac = 35;

    private readonly FileStream mLock;
    private readonly (string Folder, string Content, bool OverHttp) mPlace;
    private Task<HomeServer> mServer;
    private volatile bool mIsFull;
    private volatile bool mWasRecovered;
    private volatile bool mIsLost;

    private GameHome(string folder, string content, bool overHttp, FileStream @lock, Action? prepare)
    {
        mLock = @lock;
        mPlace = (folder, content, overHttp);
        Files.Home = Path.Combine(folder, "game");
        Files.App = content;
        Folder = folder;
        prepare?.Invoke();
        // Read the settings before starting the server, so that nothing is left running if they can't be read.
        var isLost = !StoredSettings.Has(LoginManager.InstallKey) && Directory.Exists(Path.Combine(folder, "home"));
        StartAgain();
        if (isLost)
            RestoreSettings();
    }

    public string Folder { get; }

    /// <summary>True if the last save failed because the disk is full.</summary>
    public bool IsFull => mIsFull;

    /// <summary>Set after damaged family data was repaired; cleared once a grown-up has been told.</summary>
    public bool WasRecovered
    {
        get => mWasRecovered;
        set => mWasRecovered = value;
    }

    /// <summary>The same if none of the data could be saved.</summary>
    public bool IsLost
    {
        get => mIsLost;
        set => mIsLost = value;
    }

    /// <summary>Files of emails to grown-ups that couldn't be sent.</summary>
    public ConcurrentQueue<string> UnsentEmails { get; } = [];

    /// <summary>The home server; completes once it accepts requests.</summary>
    public Task<HomeServer> Server => mServer;

    /// <summary>Opens and locks a data folder, and starts its home server. Creates a temporary folder if none is given.</summary>
    /// <exception cref="FolderInUseException">Another instance of the game uses the folder.</exception>
    /// <param name="overHttp">True to download the game's content over HTTP instead of reading it from disk.</param>
    /// <param name="prepare">Called when the folder is locked, before anything is read.</param>
    public static GameHome Open(string? folder, string content, bool overHttp = false, Action? prepare = null)
    {
        folder = folder == null ? Files.MakeTemporary() : Directory.CreateDirectory(folder).FullName;
        foreach (var part in new[] { folder, Path.Combine(folder, "game"), Path.Combine(folder, "home") })
            RestrictAccess(part);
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
            return new GameHome(folder, content, overHttp, @lock, prepare);
        }
        catch (Exception e)
        {
            Log.Exception(e.GetBaseException());
            @lock.Dispose();
            throw;
        }
    }

    /// <summary>Starts the home server in the background, for the first time or after a failure.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(mServer))]
    internal void StartAgain()
    {
        mServer = Task.Run(() => StartServer());
        WebRequests.Opening = mServer;
    }

    /// <summary>Stops the server, for tests of how the game copes with an outage.</summary>
    internal async Task StopServer() => await (await mServer).DisposeAsync();

    /// <summary>Restarts the server on the same port.</summary>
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

    // Only the current user may read the family's data. Folders restored from a backup can be read-only, so write access is set, too.
    private static void RestrictAccess(string folder)
    {
        if (OperatingSystem.IsWindows() || !Directory.Exists(folder))
            return;
        try
        {
            File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        // Only its owner can change that. An administrator may have given this user access to it all the same.
        catch (UnauthorizedAccessException) { }
    }

    // The device's settings are lost or damaged, so take the last login from the server's database.
    private void RestoreSettings()
    {
        try
        {
            var (email, guest) = mServer.GetAwaiter().GetResult().LastLogin;
            LoginManager.Restore(email, guest);
        }
        catch (Exception e)
        {
            Log.Error($"The last login can't be restored: {e.Message}");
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
                OnDiskSpaceChecked = hasRoom => mIsFull = !hasRoom,
                OnRecovered = isSaved =>
                {
                    mWasRecovered = isSaved;
                    mIsLost = !isSaved;
                },
                OnEmailFailed = UnsentEmails.Enqueue,
            }
        );
        WebRequests.HomeAddress = server.Address;
        return server;
    }
}
