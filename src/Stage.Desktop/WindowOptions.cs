namespace Zidaz.Desktop;

using System.Globalization;

/// <summary>How the window opens, and what it does by itself for those who build the game.</summary>
public sealed class WindowOptions
{
    public string Title { get; set; } = "Zidaz";

    /// <summary>The sprite that is the window's icon.</summary>
    public string Icon { get; set; } = "window-icon";

    public bool IsFullScreen { get; set; }

    /// <summary>In pixels; most of the display without one.</summary>
    public (int Width, int Height)? Size { get; set; }

    /// <summary>Draws without a display. Chosen by itself where there is none.</summary>
    public bool IsOffscreen { get; set; }

    /// <summary>Saves a picture there after <see cref="After"/> seconds of the game, which pass as fast as they can, then ends.</summary>
    public string? Shot { get; set; }

    public float After { get; set; } = 1;

    /// <summary>Makes a film there, from <see cref="After"/> on, then ends.</summary>
    public string? Film { get; set; }

    /// <summary>Seconds of the film.</summary>
    public float Length { get; set; } = 3;

    /// <summary>Its pictures a second.</summary>
    public float Rate { get; set; } = 25;

    /// <summary>An Ogg file with its sound.</summary>
    public string? Track { get; set; }

    /// <summary>After these seconds it tells how long each part of a tick took, then ends; 0 for never.</summary>
    public float Measure { get; set; }

    public List<ScriptedTouch> Touches { get; } = [];

    /// <summary>Facts of the device to try out, such as "FreeMemory=900000000".</summary>
    public List<string> Facts { get; } = [];

    /// <summary>Makes or loads the first scene, once the window is there.</summary>
    public Action? Begin { get; set; }

    /// <summary>Takes the window's own arguments and gives back all others.</summary>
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
                case "--size" when Next().Split('x') is [var width, var height]:
                    Size = ((int)Number(width), (int)Number(height));
                    break;
                case "--device":
                    Facts.Add(Next());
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
            Device.Facts = Device.Facts.With(change)
                ?? throw new InvalidOperationException($"The device knows no {change}.");
    }

    /// <summary>Whether a file can be written is known before the work that leads to it.</summary>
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

    internal static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{text} is no number.");
}
