namespace Zidaz;

/// <summary>Small values that the device keeps. What changed is on disk at the end of the tick.</summary>
public static class StoredSettings
{
    public static bool Has(string key) => throw new NotImplementedException();

    public static int GetInt(string key, int otherwise = 0) => throw new NotImplementedException();

    public static float GetFloat(string key, float otherwise = 0) => throw new NotImplementedException();

    public static string GetText(string key, string otherwise = "") => throw new NotImplementedException();

    public static void Set(string key, int value) => throw new NotImplementedException();

    public static void Set(string key, float value) => throw new NotImplementedException();

    public static void Set(string key, string value) => throw new NotImplementedException();

    public static void Delete(string key) => throw new NotImplementedException();

    public static void DeleteAll() => throw new NotImplementedException();

    public static void Save() => throw new NotImplementedException();

    internal static void Flush() { }
}
