namespace Zidaz.Services;

using System.Collections;
using System.Globalization;
using System.Text.Json;

/// <summary>One call: its form or body, and whose token it bears.</summary>
public sealed class Call(IReadOnlyDictionary<string, string> form, string secret, Session? session, string body = "")
{
    /// <summary>Entries of a list in one call. The game sends far fewer; without an end one call could keep the server busy for long.</summary>
    public const int MostAtOnce = 2000;

    /// <summary>Who is logged in; null for open calls without a valid token.</summary>
    public Session? Session => session;

    /// <summary>The family, which an authenticated call always has.</summary>
    public long FamilyId => session?.FamilyId ?? throw new CallException(401, "no session");

    /// <summary>The child that is logged in.</summary>
    public long ChildId => session?.ChildId ?? throw new CallException(403, "no child");

    /// <summary>Empty for a missing field.</summary>
    public string this[string field] => form.GetValueOrDefault(field, "");

    public bool Has(string field) => form.ContainsKey(field);

    public int Int(string field, int otherwise = 0) =>
        int.TryParse(this[field], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    public Guid Guid(string field) => System.Guid.TryParse(this[field], out var value) ? value : System.Guid.Empty;

    /// <summary>A field that travels enciphered; empty if it can't be read.</summary>
    public string Deciphered(string field) => TripleDES.DecryptUnicode(this[field], secret) ?? "";

    /// <summary>The record that a JSON call sends.</summary>
    public T Json<T>()
        where T : class
    {
        try
        {
            return Bounded((T?)JsonRecords.Read(body, typeof(T))) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new CallException(400, $"the body holds no {typeof(T).Name}");
        }
    }

    /// <summary>A record in a plain or enciphered field.</summary>
    public T Record<T>(string field, bool enciphered = false)
        where T : class
    {
        try
        {
            return Bounded((T?)XmlRecords.Read(enciphered ? Deciphered(field) : this[field], typeof(T)))
                ?? throw new FormatException();
        }
        catch (Exception e) when (e is not CallException)
        {
            throw new CallException(400, $"{field} holds no {typeof(T).Name}");
        }
    }

    /// <summary>Refuses a list that is longer than any game sends.</summary>
    public static T Bounded<T>(T list) =>
        list is ICollection { Count: > MostAtOnce } ? throw new CallException(413, "too many at once") : list;
}
