namespace Zidaz.Desktop;

using System.Globalization;

/// <summary>Options for the window from the command line, including those for developers.</summary>
public sealed class WindowOptions
{
    public string Title { get; set; } = "Zidaz";

    /// <summary>Sprite for the window's icon.</summary>
    public string Icon { get; set; } = "window-icon";

    public bool IsFullScreen { get; set; }

    /// <summary>Size in pixels. If null, most of the display.</summary>
    public (int Width, int Height)? Size { get; set; }

    /// <summary>Renders without a window. Selected automatically if there is no display.</summary>
    public bool IsOffscreen { get; set; }

    /// <summary>Path for a screenshot, taken after <see cref="After"/> seconds of game time. The game then ends.</summary>
    public string? Shot { get; set; }

    public float After { get; set; } = 1;

    /// <summary>Path for a film, recorded from <see cref="After"/> on. The game then ends.</summary>
    public string? Film { get; set; }

    /// <summary>Length of the film in seconds.</summary>
    public float Length { get; set; } = 3;

    /// <summary>Frame rate of the film in frames per second.</summary>
    public float Rate { get; set; } = 25;

    /// <summary>Ogg file with the sound track of the film.</summary>
    public string? Track { get; set; }

    /// <summary>Seconds to measure the performance, after which the result is printed and the game ends. 0 for no measurement.</summary>
    public float Measure { get; set; }

    public List<ScriptedTouch> Touches { get; } = [];

    /// <summary>Device properties to simulate, such as "FreeMemory=900000000".</summary>
    public List<string> Facts { get; } = [];

    /// <summary>Creates or loads the first scene. Called when the window is open.</summary>
    public Action? Begin { get; set; }

    /// <summary>Parses the options of the window and returns all other arguments.</summary>
    public List<string> Read(IReadOnlyList<string> arguments)
    {
        var others = new List<string>();
        for (var i = 0; i < arguments.Count; i++)
        {
            string Next() =>
                ++i < arguments.Count ? arguments[i] : throw new FormatException($"{arguments[i - 1]} needs a value.");
            switch (arguments[i])
            {
                case "--shot":
                    Shot = FindTarget(Next());
                    IsOffscreen = true;
                    break;
                case "--film":
                    Film = FindTarget(Next());
                    IsOffscreen = true;
                    break;
                case "--length":
                    Length = Number(Next());
                    break;
                case "--rate":
                    Rate = Number(Next());
                    break;
                case "--track":
                    Track = Path.GetFullPath(Next());
                    break;
                case "--after":
                    After = Number(Next());
                    break;
                case "--tap" or "--drag":
                    Touches.Add(ScriptedTouch.Parse(Next()));
                    break;
                case "--measure":
                    Measure = Number(Next());
                    break;
                case "--size":
                    Size = ReadSize(Next());
                    break;
                case "--device":
                    Facts.Add(CheckFact(Next()));
                    break;
                case "--full-screen":
                    IsFullScreen = true;
                    break;
                case "--offscreen":
                    IsOffscreen = true;
                    break;
                default:
                    others.Add(arguments[i]);
                    break;
            }
        }
        return others;
    }

    internal void ChangeFacts()
    {
        foreach (var change in Facts)
            Device.Facts = Device.Facts.With(change)!;
    }

    private static (int Width, int Height) ReadSize(string text) =>
        text.Split('x') is [var width, var height]
            ? ((int)Number(width), (int)Number(height))
            : throw new FormatException($"{text} isn't a size; write WIDTHxHEIGHT, such as 1280x720.");

    private static string CheckFact(string change) =>
        new DeviceFacts().With(change) != null
            ? change
            : throw new FormatException($"{change} isn't a property of the device; write one such as Language=de-DE.");

    /// <summary>Checks that the file can be written before any time is spent on creating it.</summary>
    private static string FindTarget(string file)
    {
        var path = Path.GetFullPath(file);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.Open(path, FileMode.OpenOrCreate, FileAccess.Write).Dispose();
            return path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new FormatException($"{path} can't be written: {e.Message}");
        }
    }

    /// <summary>Parses a number of seconds, pixels or frames, none of which can be negative.</summary>
    internal static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) && number >= 0
            ? number
            : throw new FormatException($"{text} isn't a valid number; write one such as 2.5.");
}
