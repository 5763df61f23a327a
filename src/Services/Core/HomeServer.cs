namespace Zidaz.Services;

using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

/// <summary>
/// The family's own HTTP server: accounts, progress and content, with one SQLite database. It listens on the loopback address only. Classes
/// that derive from <see cref="Service"/> are found by reflection.
/// </summary>
public sealed class HomeServer : IAsyncDisposable
{
    private const long MaxBodySize = 4 << 20;

    private static readonly TimeSpan MaintenanceInterval = TimeSpan.FromMinutes(1);

    // Time limit of the backup at shutdown. Most take less than 0.1 s; only years of paintings come near the limit.
    private static readonly TimeSpan ShutdownBackupTimeout = TimeSpan.FromSeconds(1);

    private readonly HomeServerOptions mOptions;
    private readonly KestrelServer mListener;
    private readonly Action<TimeSpan> mRenewBackup;
    private readonly Timer mMaintenanceTimer;

    private HomeServer(
        HomeServerOptions options,
        KestrelServer listener,
        Database database,
        Action<TimeSpan> renewBackup
    )
    {
        mOptions = options;
        mListener = listener;
        Database = database;
        mRenewBackup = renewBackup;
        mMaintenanceTimer = new Timer(_ => RunMaintenance(), null, MaintenanceInterval, MaintenanceInterval);
        Address = listener.Features.Get<IServerAddressesFeature>()!.Addresses.First();
    }

    /// <summary>"http://127.0.0.1:port"</summary>
    public string Address { get; }

    public Database Database { get; }

    /// <summary>The last login: a parent's email address, or the name of a device's guest. No endpoint returns it.</summary>
    public (string? Email, string? Guest) LastLogin =>
        Database
            .Rows(
                row => (row.IsDBNull(0) ? null : row.GetString(0), row.IsDBNull(1) ? null : row.GetString(1)),
                "SELECT a.email, a.guest FROM tokens t JOIN accounts a ON a.family = t.family ORDER BY t.issued DESC LIMIT 1"
            )
            .FirstOrDefault();

    public static async Task<HomeServer> Start(HomeServerOptions options)
    {
        // Kestrel without a web host, which would read this machine's settings files, handle its signals, and cost time and memory.
        var kestrel = new KestrelServerOptions { AddServerHeader = false };
        kestrel.Listen(IPAddress.Loopback, options.Port);
        kestrel.Limits.MaxRequestBodySize = MaxBodySize;
        var sockets = new SocketTransportFactory(
            Options.Create(new SocketTransportOptions()),
            NullLoggerFactory.Instance
        );
        var listener = new KestrelServer(Options.Create(kestrel), sockets, NullLoggerFactory.Instance);
        var path = Path.Combine(Directory.CreateDirectory(options.DataFolder).FullName, "home.db");
        options = options with { Clock = new HomeClock(options.Clock, DatabaseRecovery.FindLastBackupDate(path)) };
        var database = DatabaseRecovery.Open(path, options.Clock, options.Warn, options.OnRecovered);
        database.Warn = options.Warn;
        try
        {
            var calls = new RequestRouter(options, database);
            DatabaseRecovery.SaveSchemaMap(database, path, options.Warn);
            await listener.StartAsync(
                new RequestPipeline(new ContentDelivery(options), calls, database),
                CancellationToken.None
            );
        }
        catch
        {
            listener.Dispose();
            database.Dispose();
            throw;
        }
        var server = new HomeServer(options, listener, database, timeout =>
            DatabaseRecovery.BackUp(database, path, options.Clock, options.Warn, timeout)
        );
        options.Log($"Home server on {server.Address}");
        _ = Task.Run(() => Outbox.RetryAll(options));
        return server;
    }

    /// <summary>Answers pending requests, renews the daily backup and shuts down.</summary>
    public async ValueTask DisposeAsync()
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(3));
        await mListener.StopAsync(limit.Token);
        mListener.Dispose();
        await mMaintenanceTimer.DisposeAsync();
        mRenewBackup(ShutdownBackupTimeout);
        Database.Dispose();
    }

    internal void BackUpIfDue()
    {
        if (!Database.IsBackupDue)
            return;
        Database.IsBackupDue = false;
        mRenewBackup(MaintenanceInterval);
    }

    /// <summary>Runs every minute. Never throws: an exception in a timer would end the whole game.</summary>
    internal void RunMaintenance()
    {
        try
        {
            BackUpIfDue();
            Outbox.DeleteRecoveryEmails(mOptions);
        }
        catch (Exception e)
        {
            mOptions.Warn($"The home server's maintenance has failed: {e}");
        }
    }

    /// <summary>Request pipeline: pages for the browser, then, for the game only, content files, children's pictures and web services.</summary>
    private sealed class RequestPipeline(ContentDelivery delivery, RequestRouter calls, Database database)
        : IHttpApplication<HttpContext>
    {
        public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

        public async Task ProcessRequestAsync(HttpContext context)
        {
            if (IsCrossSite(context.Request))
                context.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (await delivery.TryShowDocument(context))
                return;
            else if (!IsFromGame(context.Request))
                context.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (!await delivery.TryHandle(context) && !await PictureStore.TryHandle(database, context))
                await calls.Handle(context);
        }

        public void DisposeContext(HttpContext context, Exception? exception) { }

        // Blocks cross-site requests: any web page could send the browser here, even under a host name of its own (DNS rebinding).
        private static bool IsCrossSite(HttpRequest request) =>
            request.Headers.Origin.Count > 0 || request.Host.Host != $"{IPAddress.Loopback}";

        // Anybody with another account on this computer can reach the port, too.
        private static bool IsFromGame(HttpRequest request) =>
            CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(request.Headers[WebRequests.HomeKeyHeader].ToString()),
                Encoding.UTF8.GetBytes(WebRequests.HomeKey)
            );
    }
}
