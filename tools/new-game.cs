// Creates a small mini-game that can be played and has a test, as a starting point for a new one: dotnet run tools/new-game.cs AppleCount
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
