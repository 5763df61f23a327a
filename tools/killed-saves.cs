#:project ../src/Services/Services.csproj
#:property PublishAot=false

// Kills the home server again and again while progress is saved, and looks whether all that it had confirmed is there.
//     dotnet run tools/killed-saves.cs [times]

using System.Diagnostics;
using System.Globalization;
using DEZidaz;
using Zidaz.Services;

const string ApiKey = "5d2c0a7e-0000-0000-0000-000000000000";
const string Secret = "only for this trial";

if (args is ["save", var home, var begin]) await Save(home, int.Parse(begin));
else await Kill(args.Length > 0 ? int.Parse(args[0]) : 100);

static HomeServerOptions Options(string folder) => new()
{
    DataFolder = folder,
    ContentFolder = folder,
    ProductName = "Zidaz",
    ProductID = 51,
    ProductVersion = "1.0.0",
    ApiKey = ApiKey,
    Secret = Secret,
    ConfigurationKey = Secret,
};

// Saves one value after another and says which ones the server has confirmed.
static async Task Save(string folder, int next)
{
    await using var server = await HomeServer.Start(Options(folder));
    using var client = new HttpClient();
    async Task<string> Post(string path, params (string, string)[] fields)
    {
        var reply = await client.PostAsync(server.Address + path, new FormUrlEncodedContent(fields.Prepend(("apiKey", ApiKey)).Select(field => new KeyValuePair<string, string>(field.Item1, field.Item2))));
        return await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync();
    }

    var guest = new GuestLoginData { UserName = "trial", UserPolicy = new UserPolicy { TermsAndConditions = true, PrivacyPolicy = true } };
    var answer = await Post("/Common/V3/AuthenticationWebService.asmx/LoginGuest", ("appName", "Zidaz"), ("guestLoginData", TripleDES.EncryptUnicode(XmlRecords.Write(guest, typeof(GuestLoginData), "utf-8"), Secret)!));
    var text = TripleDES.DecryptUnicode((string)XmlRecords.Read(answer, typeof(string))!, Secret)!;
    var token = ((ParentLoginInfo)XmlRecords.Read(text, typeof(ParentLoginInfo))!).ChildList![0].ApiToken!;
    for (var ticks = Stopwatch.GetTimestamp(); ; next++)
    {
        var record = XmlRecords.Write(new PairData { Pairs = [new Pair { PairKey = $"k{next % 500}", PairValue = $"{next}" }] }, typeof(PairData), "utf-8");
        var stamp = (ticks++).ToString(CultureInfo.InvariantCulture);
        await Post("/ContentServer/ContentWebService.asmx/SetKeyValuePair", ("apiToken", token), ("pairId", "1"), ("contentXML", record),
            ("ticks", stamp), ("signature", Utilities.GetMd5Hash(stamp + Secret + token + "1" + record)));
        Console.WriteLine(next);
    }
}

static async Task Kill(int times)
{
    var folder = Directory.CreateTempSubdirectory("zidaz-killed-").FullName;
    var (confirmed, lost) = (0, 0);
    for (var time = 0; time < times; time++)
    {
        using var saver = Process.Start(new ProcessStartInfo(System.Environment.ProcessPath!, ["save", folder, $"{confirmed + 1}"]) { RedirectStandardOutput = true })!;
        var last = confirmed;
        var reading = Task.Run(() =>
        {
            while (saver.StandardOutput.ReadLine() is { } line)
                if (int.TryParse(line, out var number)) last = number;
        });
        while (last == confirmed && !saver.HasExited) await Task.Delay(5);
        if (saver.HasExited) throw new InvalidOperationException("The server ended by itself.");
        await Task.Delay(Random.Shared.Next(300));
        saver.Kill();
        await reading;
        confirmed = last;
        using var database = new Database(Path.Combine(folder, "home.db"));
        for (var number = Math.Max(confirmed - 499, 1); number <= confirmed; number++)
            if (database.Value<int>("SELECT value FROM pairs WHERE key = @0", $"k{number % 500}") < number) lost++;
    }
    Directory.Delete(folder, true);
    Console.WriteLine($"Killed {times} times, {confirmed} saves confirmed, {lost} lost.");
    System.Environment.Exit(lost == 0 ? 0 : 1);
}
