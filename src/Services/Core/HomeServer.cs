namespace Zidaz.Services;

using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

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
        var database = new Database(Path.Combine(options.DataFolder, "home.db"));
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.Services.AddSingleton<IHostLifetime, GameLifetime>();
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = LargestBody;
            kestrel.AddServerHeader = false;
        });
        var app = builder.Build();
        var calls = new CallTable(options, database);
        var delivery = new ContentDelivery(options);
        app.Run(async context =>
        {
            if (!await delivery.TryAnswer(context)) await calls.Answer(context);
        });
        await app.StartAsync();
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

    /// <summary>The server ends when the game ends it. Left alone it would take the signals that end the program for its own.</summary>
    private sealed class GameLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
