#:project ../tests/Whole/WholeTests.csproj
#:property PublishAot=false
#:property GenerateTestingPlatformEntryPoint=false
#:property GenerateProgramFile=false
#:property OutDir=../artifacts/lessons/

// Plays lessons headless, as a child would: from stone to stone on the map, with a mistake now and then.
//     dotnet run tools/lessons.cs                          all of them
//     dotnet run tools/lessons.cs -- Preschool Harbour     one land; or one grade
//
// With --sheet, draws contact sheets of their first questions instead, so that wrong sets and cards are seen at a glance.
//     dotnet run tools/lessons.cs -- --sheet               all of them; or some grades and games: Second Paint Tank
//
// With --minutes, estimates how long a child needs for them.
//     dotnet run tools/lessons.cs -- --minutes             all grades, or one

using System.Diagnostics;
using DEZidaz;
using Zidaz.Tests;

if (args is ["--sheet", .. var wanted])
{
    var grades = Enum.GetValues<Grade>().Where(grade => wanted.Contains($"{grade}")).ToArray();
    string[] kinds = [.. wanted.Where(word => !Enum.TryParse<Grade>(word, out _))];
    foreach (var grade in grades.Length > 0 ? grades : Enum.GetValues<Grade>())
    foreach (var sheet in LessonSheets.Draw(grade, kinds))
        Console.WriteLine(sheet);
    return 0;
}

if (args is ["--minutes", ..])
{
    var measuring = new LessonPlayer();
    foreach (var grade in Enum.GetValues<Grade>().Where(grade => args.Length < 2 || args[1] == $"{grade}"))
    {
        var (times, taken) = measuring.Measure(grade);
        Console.WriteLine(
            $"{grade}, minutes of each game: {string.Join(", ", times.OrderBy(game => game.Value).Select(game => $"{game.Key} {game.Value:0.0}"))}"
        );
        foreach (var land in taken.GroupBy(one => one.Lesson.Split(' ')[0]))
            Console.WriteLine($"    {land.Key}: {string.Join("  ", land.Select(one => $"{one.Minutes:0.0}"))}");
        Console.WriteLine(
            $"    a lesson {taken.Average(one => one.Minutes):0.0}, all {taken.Sum(one => one.Minutes) / 60:0.0} hours"
        );
    }
    return 0;
}

string[] lands = ["Harbour", "Forest", "Beach", "Mountain"];
var player = new LessonPlayer();
foreach (var grade in Enum.GetValues<Grade>().Where(grade => args.Length == 0 || args[0] == $"{grade}"))
{
    foreach (var land in lands.Where(land => args.Length < 2 || args[1] == land))
    {
        var watch = Stopwatch.StartNew();
        var lessons = player.Lessons;
        var games = player.Games;
        var stuck = player.Stuck.Count;
        player.Play(grade, land);
        Console.WriteLine(
            $"{grade} {land}: {player.Lessons - lessons} lessons, {player.Games - games} games, {watch.Elapsed.TotalSeconds:0} s"
        );
        foreach (var place in player.Stuck.Skip(stuck))
            Console.WriteLine("    stuck: " + place);
    }
}
Console.WriteLine($"{player.Lessons} lessons, {player.Games} games, {player.Stuck.Count} stuck");
return player.Stuck.Count;
