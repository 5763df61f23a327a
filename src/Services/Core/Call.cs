namespace Zidaz.Services;

using System.Collections;
using System.Globalization;
using System.Text.Json;

/// <summary>A request to a web service: its form fields or JSON body, and the caller's session.</summary>
public sealed class Call(IReadOnlyDictionary<string, string> form, string secret, Session? session, string body = "")
{
    /// <summary>Most entries of a list in one call, so that no call can block the server for long. The game sends far fewer.</summary>
    public const int MaxListLength = 2000;

    /// <summary>The caller's session; null for open calls without a valid token.</summary>
    public Session? Session => session;

    /// <summary>Id of the caller's family. Throws 401 without a session.</summary>
    public long FamilyId => session?.FamilyId ?? throw new CallException(401, "no session");

    /// <summary>Id of the child that the call is about. Throws 403 if there is none.</summary>
    public long ChildId => session?.ChildId ?? throw new CallException(403, "no child");

    /// <summary>A form field; empty if it is missing.</summary>
    public string this[string field] => form.GetValueOrDefault(field, "");

    public bool Has(string field) => form.ContainsKey(field);

    public int Int(string field, int otherwise = 0) =>
        int.TryParse(this[field], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;

    /// <summary>Decrypts a form field. Returns an empty string if that fails.</summary>
    public string Decrypt(string field) => TripleDES.DecryptUnicode(this[field], secret) ?? "";

    /// <summary>Deserialises the JSON body. Throws 400 if it doesn't match the type.</summary>
    public T Json<T>()
        where T : class
    {
        try
        {
            return CheckLength((T?)JsonRecords.Read(body, typeof(T))) ?? throw new JsonException();
        }
        catch (JsonException)
        {
            throw new CallException(400, $"the body holds no {typeof(T).Name}");
        }
    }

    /// <summary>Deserialises a record from a form field with XML, which may be encrypted.</summary>
    public T Record<T>(string field, bool encrypted = false)
        where T : class
    {
        try
        {
            return CheckLength((T?)XmlRecords.Read(encrypted ? Decrypt(field) : this[field], typeof(T)))
                ?? throw new FormatException();
        }
        catch (Exception e) when (e is not CallException)
        {
            throw new CallException(400, $"{field} holds no {typeof(T).Name}");
        }
    }

    /// <summary>Throws 413 for a list that is longer than <see cref="MaxListLength"/>.</summary>
    public static T CheckLength<T>(T list) =>
        list is ICollection { Count: > MaxListLength } ? throw new CallException(413, "too many at once") : list;
}
