namespace DEZidaz.ImageData;

/// <summary>Batch of pictures that is being uploaded.</summary>
public class ImageSavedCallback
{
    public bool AllImagesSaved = true;
    public int TotalSavingCount;
    public OnImageSaved? OnSaveCallback;
}
