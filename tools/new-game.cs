// dotnet run tools/new-game.cs AppleCount: makes a small game that plays and is tested, to be changed into your own.
if (args is not [var name] || !char.IsAsciiLetterUpper(name[0]) || !name.All(char.IsAsciiLetterOrDigit))
    return Fail("Give the game a name like AppleCount.");
var folder = Path.Combine("src/Games", name);
if (!File.Exists("Zidaz.slnx"))
    return Fail("Run this in the project's root folder.");
if (Directory.Exists(folder))
    return Fail($"{folder} already exists.");

Directory.CreateDirectory(folder);
foreach (var file in Directory.GetFiles("tools/Templates/Game"))
{
    var made = Path.GetFileName(file).Replace("NAME", name).Replace(".txt", "");
    File.WriteAllText(Path.Combine(folder, made), File.ReadAllText(file).Replace("NAME", name));
}
Console.WriteLine($"{folder} is ready. To see it: dotnet run --project src/Zidaz -c Release -- --scene {name}");
return 0;

static int Fail(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}
