namespace Zidaz.Services;

using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

/// <summary>
/// The server of this family: accounts, progress and content, in one SQLite file. It answers on the loopback address only.
/// A service is one class that derives from <see cref="Service"/>; it is found by itself.
/// </summary>
public sealed class HomeServer : IAsyncDisposable
{
    private const long LargestBody = 4 << 20;

    private static readonly TimeSpan ChorePause = TimeSpan.FromMinutes(1);

    // Time limit of the backup at shutdown. Most take less than 0.1 s; only years of paintings come near the limit.
    private static readonly TimeSpan LastCopyPatience = TimeSpan.FromSeconds(1);

    private readonly KestrelServer mListener;
    private readonly Action<TimeSpan> mRenewCopy;
    private readonly Timer mChores;

    private HomeServer(KestrelServer listener, Database database, Action<TimeSpan> renewCopy, Action dropLetters)
    {
        mListener = listener;
        Database = database;
        mRenewCopy = renewCopy;
        mChores = new Timer(_ => DoChores(dropLetters), null, ChorePause, ChorePause);
        Address = listener.Features.Get<IServerAddressesFeature>()!.Addresses.First();
    }

    /// <summary>"http://127.0.0.1:port"</summary>
    public string Address { get; }

    public Database Database { get; }

    /// <summary>Who logged in last: a parent's address, or the name of a device's guest. For the program itself; no call tells it.</summary>
    public (string? Email, string? Guest) LastLogin =>
        Database
            .Rows(
                row => (row.IsDBNull(0) ? null : row.GetString(0), row.IsDBNull(1) ? null : row.GetString(1)),
                "SELECT a.email, a.guest FROM tokens t JOIN accounts a ON a.family = t.family ORDER BY t.issued DESC LIMIT 1"
            )
            .FirstOrDefault();

    public static async Task<HomeServer> Start(HomeServerOptions options)
    {
        // The bare server: a host round it would read settings files of this machine, take over its signals and cost time and memory.
        var kestrel = new KestrelServerOptions { AddServerHeader = false };
        kestrel.Listen(IPAddress.Loopback, options.Port);
        kestrel.Limits.MaxRequestBodySize = LargestBody;
        var sockets = new SocketTransportFactory(
            Options.Create(new SocketTransportOptions()),
            NullLoggerFactory.Instance
        );
        var listener = new KestrelServer(Options.Create(kestrel), sockets, NullLoggerFactory.Instance);
        var path = Path.Combine(Directory.CreateDirectory(options.DataFolder).FullName, "home.db");
        options = options with { Clock = new HomeClock(options.Clock, DatabaseRescue.FindLastDay(path)) };
        var database = DatabaseRescue.Open(path, options.Clock, options.Log, options.Rescued);
        database.Warn = options.Warn;
        try
        {
            var calls = new CallTable(options, database);
            DatabaseRescue.KeepMap(database, path, options.Log);
            await listener.StartAsync(
                new Requests(new ContentDelivery(options), calls, database),
                CancellationToken.None
            );
        }
        catch
        {
            listener.Dispose();
            database.Dispose();
            throw;
        }
        var server = new HomeServer(
            listener,
            database,
            patience => DatabaseRescue.KeepCopy(database, path, options.Clock, options.Log, patience),
            () => Outbox.DropPasswords(options)
        );
        options.Log($"Home server on {server.Address}");
        _ = Task.Run(() => Outbox.SendWaiting(options));
        return server;
    }

    /// <summary>Answers pending requests, renews the daily backup and shuts down.</summary>
    public async ValueTask DisposeAsync()
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(3));
        await mListener.StopAsync(limit.Token);
        mListener.Dispose();
        await mChores.DisposeAsync();
        mRenewCopy(LastCopyPatience);
        Database.Dispose();
    }

    internal void KeepDueCopy()
    {
        if (!Database.IsCopyDue)
            return;
        Database.IsCopyDue = false;
        mRenewCopy(ChorePause);
    }

    private void DoChores(Action dropLetters)
    {
        dropLetters();
        KeepDueCopy();
    }

    private sealed class Requests(ContentDelivery delivery, CallTable calls, Database database)
        : IHttpApplication<HttpContext>
    {
        public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

        public async Task ProcessRequestAsync(HttpContext context)
        {
            if (IsFromForeignPage(context.Request))
                context.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (!await delivery.TryAnswer(context) && !await PictureStore.TryAnswer(database, context))
                await calls.Answer(context);
        }

        public void DisposeContext(HttpContext context, Exception? exception) { }

        // A browser on this machine could be led here by any page, also under a name of that page's own.
        private static bool IsFromForeignPage(HttpRequest request) =>
            request.Headers.Origin.Count > 0 || request.Host.Host != $"{IPAddress.Loopback}";
    }
}
