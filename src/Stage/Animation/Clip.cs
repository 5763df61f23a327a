/*
 * Holds the tracks and timed events that ClipPlayer and Animator play, and builds them from XML.
 * Read converts each track into times and a flat list of values, then the events, and derives the
 * length last because it may depend on both. Malformed or missing keys end in a FormatException.
 */
namespace Zidaz;

using System.Globalization;
using System.Xml.Linq;

/// <summary>
/// Animation clip: keyframes for position, rotation, scale, color, active flag and numeric fields of an object and its
/// descendants. Shared by all players.
/// </summary>
public sealed class Clip : Asset
{
    /// <summary>Length in seconds.</summary>
    public float Length { get; set; }

    /// <summary>
    /// Default leaves the choice to the player's own Wrap. State machines ignore this and go by
    /// whether the state loops.
    /// </summary>
    public WrapMode Wrap { get; set; }

    public List<ClipTrack> Tracks { get; } = [];

    public List<ClipEvent> Events { get; } = [];

    /// <summary>Adds an event unless the clip has the same one already.</summary>
    public void AddEvent(ClipEvent e)
    {
        // Records compare by value: time, message and argument must all be equal. An argument of 1
        // as int differs from 1 as float.
        if (!Events.Contains(e))
            Events.Add(e);
    }

    /// <summary>
    /// Parses an animation clip: <c>&lt;clip length="1" wrap="loop"&gt;&lt;track of="Lid" moves="turn" keys="0:0,0,0
    /// 0.5:90,0,0"/&gt; &lt;event at="0.5" do="Open" with="3"/&gt;&lt;/clip&gt;</c>
    /// </summary>
    internal static Clip Read(string name, XElement xml)
    {
        var clip = new Clip { Name = name, Wrap = Read(xml, "wrap", WrapMode.Default) };
        clip.Tracks.AddRange(xml.Elements("track").Select(ReadTrack));
        clip.Events.AddRange(
            xml.Elements("event")
                .Select(e => new ClipEvent(
                    Read(e, "at", 0f),
                    Read(e, "do", ""),
                    ReadArgument((string?)e.Attribute("with"))
                ))
        );
        // Without a stated length, the last key or event decides: keys up to 0.5 and an event at
        // 0.8 give 0.8, and an empty clip gives 0. Times[^1] is the latest key because ReadTrack
        // sorts them and rejects empty tracks.
        clip.Length = Read(
            xml,
            "length",
            clip.Tracks.Select(track => track.Times[^1]).Concat(clip.Events.Select(e => e.Time)).DefaultIfEmpty().Max()
        );
        return clip;
    }

    private static ClipTrack ReadTrack(XElement track)
    {
        var property = Read(track, "moves", "at");
        var keys = Read(track, "keys", "")
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(key =>
                key.Split(':') is [var time, var value]
                    ? (Time: ValueReader.Number(time), Value: ReadValue(value, property))
                    : throw new FormatException($"\"{key}\" is not a time and a value such as 0.5:1")
            )
            .OrderBy(key => key.Time)
            .ToArray();
        if (keys.Length == 0)
            throw new FormatException($"a track of {property} has no keys");
        // Values are joined without separators: two keys of "at" give 2 times and 6 numbers. An
        // active flag has nothing between on and off, so it steps by default.
        return new ClipTrack(
            Read(track, "of", ""),
            property,
            [.. keys.Select(key => key.Time)],
            [.. keys.SelectMany(key => key.Value)],
            Read(track, "steps", property == "active")
        );
    }

    private static float[] ReadValue(string text, string property)
    {
        if (property is "at" or "turn" or "size")
            return ValueReader.Numbers(text, 3);
        if (property == "color")
            return ValueReader.Read(text, typeof(Color)) is Color color ? [color.R, color.G, color.B, color.A] : [];
        return
        [
            text == "true" ? 1
            : text == "false" ? 0
            : ValueReader.Number(text),
        ];
    }

    /// <summary>
    /// Whole numbers are tried first, so "3" becomes an int, "3.5" a float and "Lid" stays text. A
    /// missing attribute gives null.
    /// </summary>
    private static object? ReadArgument(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number
        : text;

    private static T Read<T>(XElement element, string attribute, T otherwise) =>
        element.Attribute(attribute) is { } stated ? (T)ValueReader.Read(stated.Value, typeof(T)) : otherwise;
}
