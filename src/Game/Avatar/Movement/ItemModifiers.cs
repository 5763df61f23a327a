namespace DEZidaz.Avatar;

using System.Globalization;
using System.Reflection;

/// <summary>
/// Stat modifiers: attributes of worn items that make a figure faster or slower, or let it jump higher. Each changes a field of a movement
/// record by a fraction; fractions for the same field add up.
/// </summary>
public sealed class ItemModifiers
{
    private const BindingFlags AnyField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly Dictionary<string, string> mFields = [];

    public IEnumerable<string> Attributes => mFields.Keys;

    /// <param name="field">Name of a field; records without it aren't changed.</param>
    public void Add(string attribute, string field) => mFields[attribute] = field;

    public bool Has(string attribute) => mFields.ContainsKey(attribute);

    public void Clear() => mFields.Clear();

    /// <summary>Adds the fraction of an attribute to the sums found so far.</summary>
    public void Collect(Dictionary<string, float> shares, string? attribute, string? value)
    {
        if (attribute == null || !mFields.TryGetValue(attribute, out var field))
            return;
        if (float.TryParse(value, CultureInfo.InvariantCulture, out var share))
            shares[field] = shares.GetValueOrDefault(field) + share;
        else
            Log.Error("Couldn't parse modifier value: " + attribute);
    }

    public void Apply(object record, IEnumerable<(string? Attribute, string? Value)> worn)
    {
        var shares = new Dictionary<string, float>();
        foreach (var (attribute, value) in worn)
            Collect(shares, attribute, value);
        foreach (var (field, share) in shares)
            Apply(record, field, share);
    }

    /// <summary>Returns the value that an attribute modifies, or null if there is none.</summary>
    public float? Read(object record, string attribute) =>
        mFields.TryGetValue(attribute, out var field) && Find(record, field)?.GetValue(record) is float value
            ? value
            : null;

    /// <param name="share">Fraction to add: .1 adds a tenth.</param>
    public static void Apply(object record, string field, float share)
    {
        var found = Find(record, field);
        if (found?.GetValue(record) is float value)
        {
            found.SetValue(record, value * (1 + share));
        }
        else if (found?.GetValue(record) is MinMax range)
        {
            range.Min *= 1 + share;
            range.Max *= 1 + share;
        }
    }

    private static FieldInfo? Find(object record, string name) => record.GetType().GetField(name, AnyField);
}
