namespace DEZidaz;

using System.Text;

/// <summary>Records to and from texts and bytes, with a log line instead of a failure.</summary>
public static class Serialization
{
    public static string? GenerateXML<T>(T inObject) where T : notnull
    {
        try { return Utilities.ProcessSendObject(inObject); }
        catch (Exception e)
        {
            ZVDebug.LogError("ERROR: Serialization.GenerateXML failed to serailize object. Reason: " + e.Message);
            return null;
        }
    }

    public static T? DeserializeXML<T>(string? inText)
    {
        if (inText == null)
        {
            ZVDebug.LogError("ERROR: Serialization.DeserializeXML failed, inText is null!!");
            return default;
        }
        try { return (T?)XmlRecords.Read(inText, typeof(T)); }
        catch (Exception e)
        {
            ZVDebug.LogError("ERROR: Serialization.DeserializeXML failed to deserialize text stream. Reason: " + e.Message);
            return default;
        }
    }

    /// <summary>The bytes hold the record's XML: they can only become the type that is asked for.</summary>
    public static byte[]? GenerateBinary<T>(T inObject) where T : notnull
    {
        try { return Encoding.UTF8.GetBytes(Utilities.ProcessSendObject(inObject)); }
        catch (Exception e)
        {
            ZVDebug.LogError("ERROR: Serialization.GenerateBinary failed to serailize object. Reason: " + e.Message);
            return null;
        }
    }

    public static T? DeserializeBinary<T>(byte[]? inBytes)
    {
        if (inBytes == null)
        {
            ZVDebug.LogError("ERROR: Serialization.DeserializeBinary failed, inBytes is null!!");
            return default;
        }
        try { return (T?)XmlRecords.Read(Encoding.UTF8.GetString(inBytes), typeof(T)); }
        catch (Exception e)
        {
            ZVDebug.LogError("ERROR: Serialization.DeserializeBinary failed to deserialize byte stream. Reason: " + e.Message);
            return default;
        }
    }
}
