namespace DEZidaz.ImageData;

/// <summary>A batch of pictures on its way to the server.</summary>
public class ImageSavedCallback
{
    public bool AllImagesSaved = true;
    public int TotalSavingCount;
    public OnImageSaved? OnSaveCallback;
}
