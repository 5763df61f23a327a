namespace DEZidaz;

using System.Text.Json;
using System.Text.Json.Serialization;

/// <summary>Records to and from JSON: fields by name in any letter case, enums as numbers, what is absent as null.</summary>
public static class JsonRecords
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Options);

    /// <summary>Throws a <see cref="JsonException"/> for anything else.</summary>
    public static object? Read(string text, Type type) => JsonSerializer.Deserialize(text, type, Options);
}
