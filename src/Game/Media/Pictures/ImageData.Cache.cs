namespace DEZidaz.ImageData;

/// <summary>Cache of pictures as files on the device, each with a thumbnail. A part of the URL identifies the version.</summary>
public partial class ImageData
{
    private const string mImageDataCachePath = "/cache/ImageData/";

    /// <summary>Returns the part of a URL that is new for each upload, hashed if it isn't suitable for a file name.</summary>
    public static string GetTimeStampFromURL(string? url)
    {
        if (url?.Split('/', StringSplitOptions.RemoveEmptyEntries) is not [_, _, var stamp, ..])
            return "";
        return stamp.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
            ? stamp
            : Utilities.GetMd5Hash(stamp);
    }

    public static string GetImageFilename(string imageType, int slot, string? url) =>
        $"{GetImageFilenamePrefix(imageType, slot)}{(string.IsNullOrEmpty(url) ? TIME_STAMP_PENDING : GetTimeStampFromURL(url))}.png";

    public static string GetImageFilenamePrefix(string imageType, int slot) => $"{imageType}.{slot}.";

    /// <summary>Returns a thumbnail that is 192 pixels wide.</summary>
    public static Texture CreateThumbnail(Texture image)
    {
        var height = Math.Max((int)(image.Height / (float)image.Width * THUMBNAIL_WIDTH), 1);
        var small = new Texture(THUMBNAIL_WIDTH, height) { Name = image.Name };
        for (var y = 0; y < height; y++)
        for (var x = 0; x < THUMBNAIL_WIDTH; x++)
            small.SetPixel(x, y, image.Sample(x / (float)THUMBNAIL_WIDTH, y / (float)height));
        small.Apply();
        return small;
    }

    public static void CacheImage(string fileName, Texture image, Texture thumbnail) =>
        CacheImage(fileName, image.EncodePng(), thumbnail);

    private static void CacheImage(string fileName, byte[] image, Texture thumbnail)
    {
        Files.Write(mImageDataCachePath + THUMBNAIL_PREFIX + fileName, thumbnail.EncodePng());
        Files.Write(mImageDataCachePath + fileName, image);
    }

    public static Texture? GetCachedImage(string fileName, bool thumbnail)
    {
        var file = mImageDataCachePath + (thumbnail ? THUMBNAIL_PREFIX : "") + fileName;
        return Files.Exists(file) ? Texture.Decode(fileName, Files.ReadBytes(file)) : null;
    }

    public static void DeleteCachedImage(string imageType, int slot)
    {
        foreach (var file in CachedFiles(imageType, slot))
            Files.Delete(file);
    }

    /// <summary>
    /// Deletes the pictures of a removed child from the device. The caches don't tell whose they are, so everything in them goes; what the
    /// other children need is downloaded again.
    /// </summary>
    public static void ForgetChild(string child)
    {
        FileUtil.DeleteFilesOnPath(FileUtil.Folder);
        FileUtil.DeleteFilesOnPath(mImageDataCachePath);
        UnsentPictures.ForgetChild(child);
    }

    public static void RenameTimeStampPendingImage(string imageType, int slot, string stamp)
    {
        foreach (var file in CachedFiles(imageType, slot))
            if (file.Contains(TIME_STAMP_PENDING, StringComparison.Ordinal))
                Files.Move(file, file.Replace(TIME_STAMP_PENDING, stamp, StringComparison.Ordinal));
    }

    private static IEnumerable<string> CachedFiles(string imageType, int slot) =>
        new[] { "", THUMBNAIL_PREFIX }.SelectMany(prefix =>
            Files.List(mImageDataCachePath, $"{prefix}{GetImageFilenamePrefix(imageType, slot)}*.png").Take(1)
        );
}
