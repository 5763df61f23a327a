namespace DEZidaz;

/// <summary>Serialization of records as XML.</summary>
public static partial class Utilities
{
    /// <summary>Serializes a record for use as a parameter of a server call.</summary>
    public static string ProcessSendObject<T>(T inObject)
        where T : notnull => XmlRecords.Write(inObject, typeof(T), "utf-8");

    /// <summary>Serializes a record for storage as text.</summary>
    public static string SerializeToString(object inObject) => XmlRecords.Write(inObject, inObject.GetType(), "utf-16");

    public static string SerializeToXml(object inObject, bool noNamespace = false) =>
        XmlRecords.Write(inObject, inObject.GetType(), "utf-16", !noNamespace);

    /// <summary>Returns the type's default value if the text is missing or invalid.</summary>
    public static object? DeserializeFromXml(string? inData, Type type)
    {
        if (string.IsNullOrEmpty(inData))
        {
            Log.Error($"Deserialize error inData is null!\n Data Type : {type.FullName}");
            return GetDefault(type);
        }
        ZVDebug.Log("*****Deserialize from xml\n" + type.FullName);
        try
        {
            return XmlRecords.Read(inData, type);
        }
        catch (Exception e)
        {
            Log.Error($"Deserialize error = {e.Message}\n Data Type : {type.FullName}");
            return GetDefault(type);
        }
    }

    public static T? DeserializeFromXml<T>(string? inData)
    {
        if (string.IsNullOrEmpty(inData))
        {
            Log.Error("Deserialize error inData is null!");
            return default;
        }
        return DeserializeFromXml(inData, typeof(T)) is T record ? record : default;
    }

    public static T? ProcessResultValue<T>(string inData)
    {
        try
        {
            return (T?)XmlRecords.Read(inData, typeof(T));
        }
        catch (Exception e)
        {
            ZVDebug.LogError("Deserialize error = " + e.Message);
            return default;
        }
    }

    public static object? GetDefault(Type? type) =>
        type is { IsValueType: true } && type != typeof(void) ? Activator.CreateInstance(type) : null;

    /// <summary>Returns a deep copy of everything that is part of the record's XML.</summary>
    public static T? Clone<T>(T? inObject)
        where T : class => inObject is null ? null : DeserializeFromXml<T>(SerializeToXml(inObject));
}
