namespace DEZidaz.ImageData;

using System.Globalization;

/// <summary>
/// Persistent queue of pictures that the server hasn't confirmed yet. They survive a crash, and are uploaded when pictures of their type
/// are next needed.
/// </summary>
internal static class UnsentPictures
{
    private const string Folder = "/data/unsent";

    /// <returns>The name of the copy on the device.</returns>
    public static string Keep(string type, int slot, ImageData record, byte[] picture)
    {
        var name = Name(type, slot);
        StoredSettings.Set(name, Utilities.ProcessSendObject(record));
        try
        {
            Files.Write(File(name), picture);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{name} can't wait on the device: {fault.Message}");
        }
        return name;
    }

    public static bool Has(string type, int slot) => StoredSettings.Has(Name(type, slot));

    public static void Forget(string type, int slot) => Forget(Name(type, slot));

    public static void Forget(string name)
    {
        StoredSettings.Delete(name);
        Files.Delete(File(name));
    }

    /// <summary>Deletes the pictures of a child that has been removed.</summary>
    public static void ForgetChild(string child)
    {
        foreach (var file in Files.List(Folder, child + ".*"))
            Files.Delete(file);
    }

    public static IEnumerable<(int Slot, ImageData Record, Texture Picture)> Read(string type, int slots)
    {
        for (var slot = 0; slot < slots; slot++)
        {
            var name = Name(type, slot);
            if (!StoredSettings.Has(name))
                continue;
            if (
                Utilities.DeserializeFromXml<ImageData>(StoredSettings.GetText(name)) is { } record
                && Files.Exists(File(name))
                && Texture.Decode(name, Files.ReadBytes(File(name))) is { } picture
            )
                yield return (slot, record, picture);
            else
                Forget(name);
        }
    }

    private static string Name(string type, int slot) =>
        string.Create(CultureInfo.InvariantCulture, $"{LoginManager.pChildID}.{type}.{slot}");

    private static string File(string name) => $"{Folder}/{name}.png";
}
