namespace DEZidaz;

/// <summary>Takes in photos that were made with the device's camera or chosen from its gallery, and keeps them with a small picture of each.</summary>
public class PhotoManager : Component
{
    /// <summary>More than a child looks through.</summary>
    private const int MostPhotos = 50;

    public int _ThumbnailWidth = 249;
    public int _ThumbnailHeight = 189;

    private static string mTempFilePath = "";

    static PhotoManager() => Stage.Resetting += () => (mTempFilePath, cameraTextureLoaded, cameraCancelled) = ("", null, null);

    /// <summary>With the name under which the photo is kept.</summary>
    public static event Action<string, Texture>? cameraTextureLoaded;

    public static event Action? cameraCancelled;

    public static string pFullImageName => "CameraTexFullScreen";

    public static string pThumbnailName => "CameraTexThumbnail";

    /// <summary>Whether there is room for another photo.</summary>
    public static bool OpenCameraView() => GetSaveFileName(out _, out _);

    /// <summary>The names for the next photo; false when there are enough.</summary>
    public static bool GetSaveFileName(out string outFileName, out string outThumbnailName)
    {
        var count = Files.List("", pFullImageName + "*.png").Length;
        (outFileName, outThumbnailName) = ($"{pFullImageName}{count + 1}.png", $"{pThumbnailName}{count + 1}.png");
        return count < MostPhotos;
    }

    // The device's own chooser calls these by name.
    public void OnImageSelect(string inPath) => mTempFilePath = inPath;

    public void OnImageSelect(string inPath, Texture inTexture) => mTempFilePath = inPath;

    public void OnTextureLoaded(Texture inTexture)
    {
        if (!GetSaveFileName(out var full, out var small))
        {
            Log.Info("Save aborted! Camera images count at maximum.");
            return;
        }
        SaveImages(inTexture, full, small);
        cameraTextureLoaded?.Invoke(full, inTexture);
    }

    public void OnTextureLoadFailed(string inError)
    {
        Log.Warn("Camera texture load failed!");
        cameraCancelled?.Invoke();
    }

    public void OnImageSelectCancelled() => cameraCancelled?.Invoke();

    public void SaveImages(Texture inTexture, string inFullImageName, string inThumbnailImageName)
    {
        if (mTempFilePath.Length > 0 && Files.Exists(mTempFilePath)) Files.Move(mTempFilePath, inFullImageName);
        else Files.Write(inFullImageName, inTexture.EncodePng());
        mTempFilePath = "";
        var small = ScaleTexture(inTexture, _ThumbnailWidth, _ThumbnailHeight);
        Files.Write(inThumbnailImageName, small.EncodePng());
        DestroyNow(small);
    }

    public static Texture ScaleTexture(Texture inSource, int inWidth, int inHeight)
    {
        var scaled = new Texture(inWidth, inHeight, true) { Format = inSource.Format };
        for (var i = 0; i < inWidth * inHeight; i++)
            scaled.SetPixel(i % inWidth, i / inWidth, inSource.Sample(i % inWidth / (float)inWidth, i / inWidth / (float)inHeight));
        scaled.Apply();
        return scaled;
    }
}
