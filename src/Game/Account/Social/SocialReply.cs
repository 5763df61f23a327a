namespace DEZidaz;

using System.Text.Json;
using System.Text.RegularExpressions;

/// <summary>Reply of a social network: its text, and an error if there was one.</summary>
public sealed partial record SocialReply(string? Error, string Text)
{
    /// <summary>Parses the reply as JSON. Returns its members, or null if it isn't an object.</summary>
    public Dictionary<string, object?>? Read()
    {
        try
        {
            using var answer = JsonDocument.Parse(Text);
            return ValueOf(answer.RootElement) as Dictionary<string, object?>;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Returns the text for the log, without access tokens.</summary>
    public override string ToString() => Token().Replace(Error == null ? Text : " Error: " + Error, "$1...");

    [GeneratedRegex("""(access_token[\\"\s]*[:=][\\"\s]*)[^\\"&\s,}]+""", RegexOptions.IgnoreCase)]
    private static partial Regex Token();

    private static object? ValueOf(JsonElement element) =>
        element.ValueKind switch
        {
            JsonValueKind.Object => ReadMembers(element),
            JsonValueKind.Array => element.EnumerateArray().Select(ValueOf).ToList(),
            JsonValueKind.String => element.GetString(),
            JsonValueKind.Number => element.TryGetInt64(out var whole) ? whole : element.GetDouble(),
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            _ => null,
        };

    private static Dictionary<string, object?> ReadMembers(JsonElement element)
    {
        var members = new Dictionary<string, object?>();
        foreach (var member in element.EnumerateObject())
            members[member.Name] = ValueOf(member.Value);
        return members;
    }
}
