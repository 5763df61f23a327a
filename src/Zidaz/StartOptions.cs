namespace Zidaz.Program;

using System.Globalization;
using DEZidaz;

/// <summary>Command-line options of the game itself: data folder, scene, school year and random seed. The window has its own.</summary>
internal sealed class StartOptions
{
    public string? Data { get; private set; }

    public string? Scene { get; private set; }

    public Grade? Grade { get; private set; }

    public int? Seed { get; private set; }

    public static StartOptions Read(List<string> arguments)
    {
        var options = new StartOptions();
        for (var i = 0; i < arguments.Count; i += 2)
            if (i + 1 == arguments.Count || !options.Take(arguments[i], arguments[i + 1]))
                throw new FormatException($"{arguments[i]} isn't an option, or its value is missing or wrong.");
        return options;
    }

    private bool Take(string name, string value)
    {
        switch (name)
        {
            case "--data":
                Data = value;
                return true;
            case "--scene":
                Scene = value;
                return true;
            case "--grade" when Enum.TryParse<Grade>(value, ignoreCase: true, out var grade):
                Grade = grade;
                return true;
            case "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var seed):
                Seed = seed;
                return true;
            default:
                return false;
        }
    }
}
