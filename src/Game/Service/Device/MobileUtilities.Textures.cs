namespace DEZidaz;

/// <summary>Pictures as files, and what they weigh.</summary>
public static partial class MobileUtilities
{
    public static void SaveToFile(string filePath, Texture texture) => Files.Write(filePath, texture.EncodePng());

    /// <summary>Null if there is no such file, or no picture in it.</summary>
    public static Texture? LoadFromFile(string filePath) =>
        Files.Exists(filePath) ? Texture.Decode(filePath, Files.ReadBytes(filePath)) : null;

    /// <summary>Bytes; -1 without a texture.</summary>
    public static int GetTextureMemoryInt(Texture? texture) => texture == null ? -1 : (int)SizeOf(texture);

    public static string GetTextureMemory(Texture? texture) => texture == null ? "NA" : FormatBytes(SizeOf(texture));

    /// <summary>Bytes that a pixel takes in a format.</summary>
    public static float GetBpp(string format) =>
        format switch
        {
            "RGB24" => 3,
            "RGBA32" or "ARGB32" or "ETC_RGB4" => 4,
            "DXT1" or "PVRTC_RGB4" or "PVRTC_RGBA4" => .5f,
            "PVRTC_RGB2" or "PVRTC_RGBA2" => .25f,
            "ETC2_RGBA8" => 8,
            _ => 1,
        };

    private static long SizeOf(Texture texture) => (long)(GetBpp(texture.Format) * texture.Width * texture.Height);
}
