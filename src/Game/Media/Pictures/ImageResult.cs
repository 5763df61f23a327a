/*
 * Carries the outcome of one picture operation to its callback and can't be changed once built.
 * The chosen constructor decides between success and failure.
 */
namespace DEZidaz.ImageData;

/// <summary>Result of loading, saving or deleting a picture.</summary>
public class ImageResult
{
    /// <summary>
    /// Counts as a success even if the image is null.
    /// </summary>
    public ImageResult(ImageData.ImageOperationType operation, string type, int slot, Texture? image)
        : this(operation, type, slot) => pImage = image;

    public ImageResult(ImageData.ImageOperationType operation, string type, int slot, string error)
        : this(operation, type, slot)
    {
        // Runs after the shared constructor, whose success it overrides.
        pSuccess = false;
        pError = error;
    }

    public ImageResult(ImageData.ImageOperationType operation, string type, int slot)
    {
        pSuccess = true;
        pOperationType = operation;
        pType = type;
        pSlotIndex = slot;
    }

    public bool pSuccess { get; }
    public ImageData.ImageOperationType pOperationType { get; }
    public string pType { get; }
    public int pSlotIndex { get; }
    public Texture? pImage { get; }
    public string? pError { get; }
}
