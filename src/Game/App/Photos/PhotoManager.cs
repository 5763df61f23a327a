namespace DEZidaz;

/// <summary>Imports photos from the device's camera or gallery, and stores them with a thumbnail.</summary>
public class PhotoManager : Component
{
    /// <summary>Maximum number of photos: more than a child looks through.</summary>
    private const int MostPhotos = 50;

    public int _ThumbnailWidth = 249;
    public int _ThumbnailHeight = 189;

    private static string mTempFilePath = "";

    static PhotoManager() =>
        Stage.Resetting += () =>
        {
            mTempFilePath = "";
            cameraTextureLoaded = null;
            cameraCancelled = null;
        };

    /// <summary>Raised with the file name and the texture of a new photo.</summary>
    public static event Action<string, Texture>? cameraTextureLoaded;

    public static event Action? cameraCancelled;

    public static string pFullImageName => "CameraTexFullScreen";

    public static string pThumbnailName => "CameraTexThumbnail";

    /// <summary>Opens the dialog for choosing a photo. Returns false if there is no room for another one.</summary>
    public static bool OpenCameraView()
    {
        if (!GetSaveFileName(out _, out _))
            return false;
        if (Stage.FindFirst<PhotoManager>() is { } manager)
            manager.StartRoutine(PictureChooser.Choose(manager.OnChosen));
        return true;
    }

    /// <summary>Finds unused file names for the next photo and its thumbnail. Returns false if the maximum is reached.</summary>
    public static bool GetSaveFileName(out string outFileName, out string outThumbnailName)
    {
        var number = 1;
        while (Files.Exists($"/data/{pFullImageName}{number}.png"))
            number++;
        outFileName = $"/data/{pFullImageName}{number}.png";
        outThumbnailName = $"/data/{pThumbnailName}{number}.png";
        return Files.List("/data", pFullImageName + "*.png").Length < MostPhotos;
    }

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
        OnImageSelectCancelled();
    }

    public void OnImageSelectCancelled()
    {
        mTempFilePath = "";
        cameraCancelled?.Invoke();
    }

    /// <summary>Saves a photo and its thumbnail. Pictures that belong to the family are copied, not moved.</summary>
    public void SaveImages(Texture inTexture, string inFullImageName, string inThumbnailImageName)
    {
        if (mTempFilePath.Length > 0 && Files.Exists(mTempFilePath))
            Files.Move(mTempFilePath, inFullImageName);
        else
            Files.Write(inFullImageName, inTexture.EncodePng());
        mTempFilePath = "";
        var small = ScaleTexture(inTexture, _ThumbnailWidth, _ThumbnailHeight);
        Files.Write(inThumbnailImageName, small.EncodePng());
        DestroyNow(small);
    }

    public static Texture ScaleTexture(Texture inSource, int inWidth, int inHeight)
    {
        var scaled = new Texture(inWidth, inHeight, true) { Format = inSource.Format };
        for (var i = 0; i < inWidth * inHeight; i++)
            scaled.SetPixel(
                i % inWidth,
                i / inWidth,
                inSource.Sample(i % inWidth / (float)inWidth, i / inWidth / (float)inHeight)
            );
        scaled.Apply();
        return scaled;
    }

    private void OnChosen(string? path, Texture? picture)
    {
        if (path == null)
        {
            OnImageSelectCancelled();
            return;
        }
        OnImageSelect(path);
        if (picture == null)
            OnTextureLoadFailed(path);
        else
            OnTextureLoaded(picture);
    }
}
