namespace Zidaz;

/// <summary>Keys for places, turns, sizes, colours, active flags and number fields of an object and what lies below it; shared by all who play it.</summary>
public sealed class Clip : Asset
{
    /// <summary>Seconds.</summary>
    public float Length { get; set; }

    public WrapMode Wrap { get; set; }

    public List<ClipTrack> Tracks { get; } = [];

    public List<ClipEvent> Events { get; } = [];

    /// <summary>Adds an event unless the clip has the same one already.</summary>
    public void AddEvent(ClipEvent e)
    {
        if (!Events.Contains(e)) Events.Add(e);
    }
}
