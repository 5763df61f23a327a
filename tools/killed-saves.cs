#:project ../tests/Whole/WholeTests.csproj
#:property PublishAot=false
#:property GenerateTestingPlatformEntryPoint=false
#:property GenerateProgramFile=false
#:property OutDir=../artifacts/killed-saves/

// Crash test for saved data. Kills the home server again and again while a child's progress is saved, and while the child earns, buys,
// uses and places items; then checks that everything the server had confirmed is there, and exactly once. After that, kills the whole
// game each time a mini-game has been won, whose coins must still arrive, and while a pet learns tricks, which it must not forget.
//     dotnet run tools/killed-saves.cs [times]

using System.Diagnostics;
using DEZidaz;
using DEZidaz.Room;
using Zidaz;
using Zidaz.Services;
using Zidaz.Tests;

const int Lessons = 3;

if (args is ["save", var home, var begin])
{
    await Save(home, int.Parse(begin));
}
else if (args is ["play", var played])
{
    // Hide the log: only the final result is printed.
    Console.SetError(TextWriter.Null);
    var player = new LessonPlayer();
    player.Play(Grade.Preschool, "Harbour", Lessons, played);
    player.Stuck.ForEach(Console.WriteLine);
}
else if (args is ["care", var cared])
{
    Console.SetError(TextWriter.Null);
    PetKeeper.Keep(cared, Console.WriteLine);
}
else
{
    var faults = await KillSavers(args.Length > 0 ? int.Parse(args[0]) : 60);
    faults += KillWinners();
    faults += KillKeepers();
    System.Environment.Exit(faults == 0 ? 0 : 1);
}

static HomeServerOptions Options(string folder) =>
    new()
    {
        DataFolder = folder,
        ContentFolder = folder,
        ProductName = "Zidaz",
        ProductID = 51,
        ProductVersion = "1.0.0",
        ApiKey = Trial.ApiKey,
        Secret = Trial.Secret,
        ConfigurationKey = Trial.Secret,
    };

// Saves one value after another, and prints each one that the server has confirmed.
static async Task Save(string folder, int next)
{
    await using var server = await HomeServer.Start(Options(folder));
    using var child = new Child(server.Address, folder);
    await child.LogIn();
    for (; ; next++)
    {
        await child.Save(next);
        Console.WriteLine(next);
    }
}

static async Task<int> KillSavers(int times)
{
    var folder = Directory.CreateTempSubdirectory("zidaz-killed-").FullName;
    CopyGoods(Path.Combine(folder, "data/goods"));
    var confirmed = 0;
    var lost = 0;
    var wrong = 0;
    var misplaced = 0;
    for (var time = 0; time < times; time++)
    {
        using var saver = Process.Start(
            new ProcessStartInfo(System.Environment.ProcessPath!, ["save", folder, $"{confirmed + 1}"])
            {
                RedirectStandardOutput = true,
            }
        )!;
        var last = confirmed;
        var reading = Task.Run(() =>
        {
            while (saver.StandardOutput.ReadLine() is { } line)
                last = int.Parse(line);
        });
        while (last == confirmed && !saver.HasExited)
            await Task.Delay(5);
        if (saver.HasExited)
            throw new InvalidOperationException("The server ended by itself.");
        await Task.Delay(Random.Shared.Next(300));
        saver.Kill();
        await reading;
        confirmed = last;
        using var database = new Database(Path.Combine(folder, "home.db"));
        for (var number = Math.Max(confirmed - 499, 1); number <= confirmed; number++)
            if (database.Value<int>("SELECT value FROM pairs WHERE key = @0", $"k{number % 500}") < number)
                lost++;
        // The next step may have been saved, too, although its confirmation never arrived.
        var kept = new Purse(
            database.Value<int>("SELECT SUM(coins) FROM purses"),
            database.Value<int>("SELECT SUM(quantity) FROM things WHERE item = @0", Trial.Apple)
        );
        if (kept != Purse.After(confirmed) && kept != Purse.After(confirmed + 1))
            wrong++;
        if (
            database.Value<int>("SELECT COUNT(*) FROM places WHERE item = @0", Trial.Kitchen) != 1
            || database.Value<int>(
                "SELECT (SELECT SUM(quantity) FROM things WHERE item = @0) + (SELECT COUNT(*) FROM places WHERE item = @0)",
                Trial.Vase
            ) != 1
        )
            misplaced++;
    }
    Directory.Delete(folder, true);
    Console.WriteLine(
        $"Killed {times} times, {confirmed} saves confirmed, {lost} lost; coins or things were wrong {wrong} times, furniture {misplaced} times."
    );
    return lost + wrong + misplaced;
}

// Plays the same lessons twice, once undisturbed and once with a kill at each victory, and compares the coins.
static int KillWinners()
{
    var folder = Directory.CreateTempSubdirectory("zidaz-killed-").FullName;
    var calm = Path.Combine(folder, "calm");
    var hard = Path.Combine(folder, "hard");
    var times = 0;
    using var lucky = Start("play", calm);
    while (true)
    {
        using var player = Start("play", hard);
        // A result of the previous run may have to be sent first.
        while (!player.HasExited && HasResult(hard))
            Thread.Yield();
        while (!player.HasExited && !HasResult(hard))
            Thread.Yield();
        if (player.HasExited)
            break;
        Thread.Sleep(Random.Shared.Next(30));
        player.Kill();
        player.WaitForExit();
        times++;
    }
    lucky.WaitForExit();
    var due = CoinsIn(calm);
    var paid = CoinsIn(hard);
    Directory.Delete(folder, true);
    Console.WriteLine($"Killed {times} times as a game was won: {paid} of {due} coins have come.");
    return Math.Abs(due - paid);
}

static int KillKeepers()
{
    const int Times = 12;
    var folder = Directory.CreateTempSubdirectory("zidaz-killed-").FullName;
    var last = 0;
    var lost = 0;
    for (var time = 0; time < Times; time++)
    {
        using var keeper = Process.Start(
            new ProcessStartInfo(System.Environment.ProcessPath!, ["care", folder]) { RedirectStandardOutput = true }
        )!;
        var first = int.Parse(
            keeper.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game ended by itself.")
        );
        if (first < last)
            lost++;
        last = first;
        var reading = Task.Run(() =>
        {
            while (keeper.StandardOutput.ReadLine() is { } line)
                last = int.Parse(line);
        });
        Thread.Sleep(Random.Shared.Next(400));
        keeper.Kill();
        reading.Wait();
    }
    Directory.Delete(folder, true);
    Console.WriteLine($"Killed {Times} times as a pet learned {last} tricks: it had forgotten some {lost} times.");
    return lost;
}

static Process Start(params string[] arguments) => Process.Start(System.Environment.ProcessPath!, arguments);

// True while the result of a game is on the device and the server hasn't confirmed it yet.
static bool HasResult(string folder)
{
    try
    {
        return File.ReadAllText(Path.Combine(folder, "game/settings.json")).Contains("Unsent reports");
    }
    catch (IOException)
    {
        return false;
    }
}

static int CoinsIn(string folder)
{
    using var database = new Database(Path.Combine(folder, "home/home.db"));
    return database.Value<int>("SELECT SUM(coins) FROM purses");
}

static void CopyGoods(string target)
{
    Directory.CreateDirectory(target);
    foreach (
        var table in Directory.GetFiles(Path.Combine(ContentFolder.FindProject() ?? ".", "content/goods"), "*.tsv")
    )
        File.Copy(table, Path.Combine(target, Path.GetFileName(table)));
}

/// <summary>
/// Expected belongings of the child after some steps. It starts with three apples, then earns coins, buys an apple and eats one, in turn.
/// </summary>
internal readonly record struct Purse(int Coins, int Apples)
{
    public static Purse After(int steps) =>
        new(
            steps / 3 * 5
                + (steps % 3) switch
                {
                    1 => 10,
                    2 => 5,
                    _ => 0,
                },
            steps % 3 == 2 ? 4 : 3
        );
}

/// <summary>Client that plays by calling the server's API directly.</summary>
internal sealed class Child(string address, string folder) : IDisposable
{
    private const string Content = "/ContentServer/ContentWebService.asmx/";

    private readonly HttpClient mClient = new(new SocketsHttpHandler { UseProxy = false })
    {
        DefaultRequestHeaders = { { WebRequests.HomeKeyHeader, WebRequests.HomeKey } },
    };
    private string mToken = "";
    private string mId = "";
    private int mCalls;

    public void Dispose() => mClient.Dispose();

    public async Task LogIn()
    {
        var token = Path.Combine(folder, "token");
        var id = Path.Combine(folder, "child");
        if (!File.Exists(token))
        {
            var guest = new GuestLoginData
            {
                UserName = "trial",
                UserPolicy = new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true },
            };
            var answer = await Post(
                "/Common/V3/AuthenticationWebService.asmx/LoginGuest",
                ("appName", "Zidaz"),
                ("guestLoginData", TripleDES.EncryptUnicode(Text(guest), Trial.Secret)!)
            );
            var family = Read<ParentLoginInfo>(TripleDES.DecryptUnicode(Read<string>(answer), Trial.Secret)!);
            File.WriteAllText(id, family.ChildList![0].UserID);
            File.WriteAllText(token, family.ChildList[0].ApiToken);
        }
        mToken = File.ReadAllText(token);
        mId = File.ReadAllText(id);
    }

    /// <summary>Saves a value, then earns coins, buys or eats, and rearranges the house.</summary>
    public async Task Save(int step)
    {
        var record = Text(new PairData { Pairs = [new Pair { PairKey = $"k{step % 500}", PairValue = $"{step}" }] });
        await Set(step, "SetKeyValuePair", "1" + record, ("pairId", "1"), ("contentXML", record));
        if (step % 3 == 1)
            await Set(step, "SetGameCurrency", $"{Trial.Wage}", ("amount", $"{Trial.Wage}"));
        else if (step % 3 == 2)
            await Buy(step);
        else
            await Eat(step);
        await Furnish(step);
    }

    private async Task Buy(int step)
    {
        var items = Text(new[] { Trial.Apple });
        await Set(
            step,
            "PurchaseItems",
            Trial.Store + items + "11",
            ("itemIDArrayXml", items),
            ("currencyType", "1"),
            ("storeId", $"{Trial.Store}"),
            ("ContainerId", "1")
        );
    }

    private async Task Eat(int step)
    {
        var changes = Text(
            new CommonInventoryRequest[]
            {
                new() { ItemID = Trial.Apple, Quantity = -1 },
            }
        );
        await Set(
            step,
            "SetCommonInventory",
            changes + "1",
            ("commonInventoryRequestXml", changes),
            ("ContainerId", "1")
        );
    }

    // Puts up the vase, a gift for the new house, and takes it away again, in turn.
    private async Task Furnish(int step)
    {
        var house = await Post(
            Content + "GetUserRoomItemPositions",
            ("apiToken", mToken),
            ("userId", mId),
            ("roomID", "House")
        );
        var things = Read<UserItemPositionList>(house).UserItemPosition ?? [];
        var vase = Array.Find(things, thing => thing.ItemID == Trial.Vase);
        var create =
            things.Length == 0 ? new UserItemPositionSetRequest { ItemID = Trial.Kitchen }
            : vase == null && step % 2 == 1
                ? new UserItemPositionSetRequest
                {
                    ItemID = Trial.Vase,
                    UserInventoryCommonID = -1,
                    ParentID = things[0].UserItemPositionID,
                }
            : null;
        var created = Text(create == null ? [] : new[] { create });
        var updated = Text(Array.Empty<UserItemPositionSetRequest>());
        var removed = Text(vase != null && step % 2 == 0 ? new[] { vase.UserItemPositionID!.Value } : []);
        await Set(
            step,
            "SetUserRoomItemPositions",
            created + updated + removed + "House",
            ("createXML", created),
            ("updateXML", updated),
            ("removeXML", removed),
            ("roomID", "House")
        );
    }

    // Sends a signed call. A step that is tried again has the same time stamps, so that the server recognizes the repetition. The
    // signature covers the values in an order of its own.
    private async Task Set(int step, string method, string signed, params (string Name, string Value)[] fields)
    {
        var stamp = $"{step}{mCalls++ % 3}";
        await Post(
            Content + method,
            [
                ("apiToken", mToken),
                .. fields,
                ("ticks", stamp),
                ("signature", Utilities.GetMd5Hash(stamp + Trial.Secret + mToken + signed)),
            ]
        );
    }

    private async Task<string> Post(string path, params (string Name, string Value)[] fields)
    {
        var form = fields
            .Prepend(("apiKey", Trial.ApiKey))
            .Select(field => new KeyValuePair<string, string>(field.Item1, field.Item2));
        var reply = await mClient.PostAsync(address + path, new FormUrlEncodedContent(form));
        return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }

    private static string Text<T>(T record)
        where T : notnull => XmlRecords.Write(record, typeof(T), "utf-8");

    private static T Read<T>(string text) => (T)XmlRecords.Read(text, typeof(T))!;
}

/// <summary>Constants that the server and the client share.</summary>
internal static class Trial
{
    public const string ApiKey = "5d2c0a7e-0000-0000-0000-000000000000";
    public const string Secret = "only for this trial";
    public const int Apple = 3201;
    public const int Vase = 3307;
    public const int Kitchen = 3506;
    public const int Store = 95;
    public const int Wage = 10;
}
