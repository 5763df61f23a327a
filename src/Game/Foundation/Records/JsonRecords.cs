namespace DEZidaz;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>JSON serializer for records: case-insensitive names, enums as numbers, null for missing values.</summary>
public static class JsonRecords
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    /// <summary>Throws a <see cref="JsonException"/> if the text doesn't fit the type.</summary>
    public static object? Read(string text, Type type) => JsonSerializer.Deserialize(text, type, Options);
}
