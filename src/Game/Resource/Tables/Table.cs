namespace DEZidaz.Content.Util;

/// <summary>A table of a workbook: records of typed fields.</summary>
public class Table
{
    private readonly List<(string Name, Type Kind)> mFields = [];
    private readonly List<object?[]> mRecords = [];

    public int GetRecordCount() => mRecords.Count;

    public int GetFieldCount() => mFields.Count;

    /// <summary>-1 for an unknown name.</summary>
    public int GetFieldIndex(string name) => mFields.FindIndex(field => field.Name == name);

    /// <summary>The kind's default outside the table.</summary>
    public T? GetValue<T>(int field, int record) =>
        field >= 0 && field < mFields.Count && record >= 0 && record < mRecords.Count && mRecords[record][field] is { } value ? (T)value : default;

    internal void AddField(string name, Type kind) => mFields.Add((name, kind));

    internal void AddRecord() => mRecords.Add(new object?[mFields.Count]);

    /// <summary>Puts the text of a cell into the last record.</summary>
    internal void SetText(int field, string text)
    {
        var culture = System.Globalization.CultureInfo.InvariantCulture;
        mRecords[^1][field] = mFields[field].Kind == typeof(int) ? int.Parse(text, System.Globalization.NumberStyles.Number, culture)
            : mFields[field].Kind == typeof(float) ? float.Parse(text, System.Globalization.NumberStyles.Number, culture)
            : text;
    }
}
