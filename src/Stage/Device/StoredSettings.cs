namespace Zidaz;

using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;

/// <summary>Persistent key-value settings of the device. Changes are saved at the end of each tick, in the background.</summary>
public static class StoredSettings
{
    private static SortedDictionary<string, JsonElement>? mValues;
    private static volatile bool mHasChanged;
    private static volatile bool mHasFailed;

    /// <summary>The last write. There is only one at a time, so that an older state never replaces a newer one.</summary>
    private static Task mWriting = Task.CompletedTask;

    static StoredSettings() =>
        Stage.Resetting += () =>
        {
            Save();
            mValues = null;
            mHasChanged = false;
            mHasFailed = false;
        };

    private static string FileName => Path.Join(Files.Home, "settings.json");

    private static SortedDictionary<string, JsonElement> Values => mValues ??= Load();

    /// <summary>True if nothing has ever been stored, or all of it was lost.</summary>
    public static bool IsEmpty => Values.Count == 0;

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) =>
        Values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number
            ? (int)value.GetDouble()
            : otherwise;

    public static float GetFloat(string key, float otherwise = 0) =>
        Values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.Number
            ? value.GetSingle()
            : otherwise;

    public static string GetText(string key, string otherwise = "") =>
        Values.TryGetValue(key, out var value) && value.ValueKind == JsonValueKind.String
            ? value.GetString()!
            : otherwise;

    public static void Set(string key, int value) => Put(key, JsonSerializer.SerializeToElement(value));

    public static void Set(string key, float value) =>
        Put(
            key,
            JsonSerializer.SerializeToElement(
                value.ToString("R", CultureInfo.InvariantCulture) is "NaN" or "Infinity" or "-Infinity" ? 0 : value
            )
        );

    public static void Set(string key, string value) => Put(key, JsonSerializer.SerializeToElement(value));

    public static void Delete(string key)
    {
        if (Values.Remove(key))
            mHasChanged = true;
    }

    /// <summary>Deletes all settings that have an id in their key or as their value.</summary>
    public static void DeleteAbout(string id)
    {
        foreach (
            var key in Values
                .Keys.Where(key => key.Contains(id, StringComparison.Ordinal) || GetText(key) == id)
                .ToArray()
        )
            Delete(key);
    }

    public static void DeleteAll()
    {
        Values.Clear();
        mHasChanged = true;
    }

    /// <summary>Saves all changes and waits for the disk: for what must be stored before something else happens.</summary>
    public static void Save()
    {
        mWriting.Wait();
        if (mHasChanged)
            Write(FileName, Pack());
    }

    /// <summary>
    /// Saves changes at the end of the tick, without making the game wait for the disk. If that failed (disk full), it is retried once a
    /// second.
    /// </summary>
    internal static void EndTick()
    {
        if (!mHasChanged || !mWriting.IsCompleted || mHasFailed && Clock.Tick % Clock.Rate != 0)
            return;
        var file = FileName;
        var bytes = Pack();
        mWriting = Task.Run(() => Write(file, bytes));
        // Without a window the next tick would come before the disk has finished, however fast it is.
        if (Stage.Headless)
            mWriting.Wait();
    }

    private static byte[] Pack()
    {
        mHasChanged = false;
        var text = JsonSerializer.SerializeToUtf8Bytes(Values);
        return [.. text, (byte)'\n', .. Checksum(text)];
    }

    private static void Write(string file, byte[] bytes)
    {
        try
        {
            // Only the user may read the file, because it contains encrypted credentials.
            Files.Replace(file, bytes, isSecret: true);
            mHasFailed = false;
        }
        catch (Exception e)
        {
            // Logged only once; saving is retried until there is enough space.
            if (!mHasFailed)
                Log.Error($"The stored settings can't be written: {e.Message}");
            mHasFailed = true;
            mHasChanged = true;
        }
    }

    private static void Put(string key, JsonElement value)
    {
        if (Values.TryGetValue(key, out var known) && JsonElement.DeepEquals(known, value))
            return;
        Values[key] = value;
        mHasChanged = true;
    }

    private static SortedDictionary<string, JsonElement> Load()
    {
        var values = new SortedDictionary<string, JsonElement>(StringComparer.Ordinal);
        if (!File.Exists(FileName))
            return values;
        try
        {
            foreach (
                var (key, value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(
                    ReadSound(File.ReadAllBytes(FileName))
                ) ?? throw new JsonException("It is empty.")
            )
                values[key] = value;
        }
        catch (JsonException e)
        {
            Log.Error(
                $"The stored settings can't be read, so they begin anew; the damaged file is kept beside them. {e.Message}"
            );
            File.Move(FileName, FileName + ".damaged", overwrite: true);
        }
        return values;
    }

    // Verifies the checksum of the first line, which is in the second line. Files of older versions have none.
    private static ReadOnlySpan<byte> ReadSound(byte[] file)
    {
        var end = Array.LastIndexOf(file, (byte)'\n');
        if (end < 0)
            return file;
        var text = file.AsSpan(0, end);
        return file.AsSpan(end + 1).SequenceEqual(Checksum(text))
            ? text
            : throw new JsonException("Its checksum is wrong.");
    }

    private static byte[] Checksum(ReadOnlySpan<byte> text) =>
        System.Text.Encoding.ASCII.GetBytes(Convert.ToHexString(SHA256.HashData(text).AsSpan(0, 8)));
}
