namespace ZVQMiniGames.PaintBy.Match;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>A color and the points inside the regions that it belongs to, in pixels from the upper left.</summary>
public class QuestionData
{
    [JsonPropertyName("Pos")]
    public List<Point>? Positions;

    /// <summary>Six hex digits without the "#".</summary>
    public string? Color;

    /// <summary>Parses a JSON record. Logs an error and returns null if it is invalid.</summary>
    public static QuestionData? Read(string? text)
    {
        try
        {
            if (JsonRecords.Read(text ?? "", typeof(QuestionData)) is QuestionData { Positions.Count: > 0 } data)
                return data;
        }
        catch (JsonException) { }
        Log.Error($"A colour of the picture can't be read: {text}");
        return null;
    }

    public class Point
    {
        [JsonPropertyName("x")]
        public float X;

        [JsonPropertyName("y")]
        public float Y;
    }
}
