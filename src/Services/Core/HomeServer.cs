namespace Zidaz.Services;

using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

/// <summary>
/// The server of this family: accounts, progress and content, in one SQLite file. It answers on the loopback address only.
/// A service is one class that derives from <see cref="Service"/>; it is found by itself.
/// </summary>
public sealed class HomeServer : IAsyncDisposable
{
    private const long LargestBody = 4 << 20;

    private readonly WebApplication mApp;

    private HomeServer(WebApplication app, Database database)
    {
        (mApp, Database) = (app, database);
        Address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
    }

    /// <summary>"http://127.0.0.1:port"</summary>
    public string Address { get; }

    public Database Database { get; }

    public static async Task<HomeServer> Start(HomeServerOptions options)
    {
        // Empty: settings files and environment variables of this machine could open further doors.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddSingleton<IHostLifetime, GameLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = LargestBody;
            kestrel.AddServerHeader = false;
        });
        var app = builder.Build();
        var database = Database.OpenOrReplace(Path.Combine(options.DataFolder, "home.db"), options.Log);
        var calls = new CallTable(options, database);
        var delivery = new ContentDelivery(options);
        app.Run(async context =>
        {
            if (IsFromForeignPage(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
            else if (!await delivery.TryAnswer(context)) await calls.Answer(context);
        });
        try { await app.StartAsync(); }
        catch
        {
            database.Dispose();
            throw;
        }
        var server = new HomeServer(app, database);
        options.Log($"Home server on {server.Address}");
        return server;
    }

    /// <summary>Answers what has come in, then ends.</summary>
    public async ValueTask DisposeAsync()
    {
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(3));
        await mApp.StopAsync(limit.Token);
        await mApp.DisposeAsync();
        Database.Dispose();
    }

    // A browser on this machine could be led here by any page, also under a name of that page's own.
    private static bool IsFromForeignPage(HttpRequest request) => request.Headers.Origin.Count > 0 || request.Host.Host != $"{IPAddress.Loopback}";

    /// <summary>The server ends when the game ends it. Left alone it would take the signals that end the program for its own.</summary>
    private sealed class GameLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
