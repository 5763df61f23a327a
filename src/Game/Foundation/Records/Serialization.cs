namespace DEZidaz;

using System.Text;

/// <summary>Serialization of records to text and bytes. Errors are logged instead of thrown.</summary>
public static class Serialization
{
    public static string? GenerateXML<T>(T inObject)
        where T : notnull =>
        Try(
            () => Utilities.ProcessSendObject(inObject),
            "ERROR: Serialization.GenerateXML failed to serailize object. Reason: "
        );

    public static T? DeserializeXML<T>(string? inText)
    {
        if (inText != null)
            return Try(
                () => (T?)XmlRecords.Read(inText, typeof(T)),
                "ERROR: Serialization.DeserializeXML failed to deserialize text stream. Reason: "
            );
        ZVDebug.LogError("ERROR: Serialization.DeserializeXML failed, inText is null!!");
        return default;
    }

    /// <summary>The bytes contain XML, not a general binary format, so that reading them can only create the expected type.</summary>
    public static byte[]? GenerateBinary<T>(T inObject)
        where T : notnull =>
        Try(
            () => Encoding.UTF8.GetBytes(Utilities.ProcessSendObject(inObject)),
            "ERROR: Serialization.GenerateBinary failed to serailize object. Reason: "
        );

    public static T? DeserializeBinary<T>(byte[]? inBytes)
    {
        if (inBytes != null)
            return Try(
                () => (T?)XmlRecords.Read(Texts.Read(inBytes), typeof(T)),
                "ERROR: Serialization.DeserializeBinary failed to deserialize byte stream. Reason: "
            );
        ZVDebug.LogError("ERROR: Serialization.DeserializeBinary failed, inBytes is null!!");
        return default;
    }

    private static T? Try<T>(Func<T?> step, string failure)
    {
        try
        {
            return step();
        }
        catch (Exception e)
        {
            ZVDebug.LogError(failure + e.Message);
            return default;
        }
    }
}
