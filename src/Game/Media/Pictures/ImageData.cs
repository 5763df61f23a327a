namespace DEZidaz.ImageData;

using System.Xml.Serialization;

/// <summary>
/// Record of a picture that a child has made, as stored on the server. The static members manage all pictures of the child: slots by type,
/// their textures, and running operations.
/// </summary>
[XmlRoot("ImageData")]
public partial class ImageData
{
    public const string IMAGE_TYPE_DRAWING = "Drawing";
    public const string IMAGE_TYPE_DRAWING_COLOR = "DrawingColor";
    public const string IMAGE_TYPE_PHOTO = "Photo";
    public const string IMAGE_TYPE_BILLBOARD = "Billboard";
    public const string IMAGE_TYPE_RAISEDPET = "EggColor";
    public const string IMAGE_TYPE_SW_TRACK = "SWTrack";
    public const string IMAGE_TYPE_PHOTOBOMB = "PhotoBomb";
    public const string IMAGE_TYPE_ABCBOOK_SCREENSHOT = "ABCBook";
    public const string IMAGE_TYPE_ABCBOOK_CAMERAPHOTO = "ABCPhoto";
    public const string IMAGE_TYPE_WUMBLE = "Wumble";
    public const string ART_TYPE_COLORING = "Color (Coloring Book)";
    public const string ART_TYPE_PHOTOFRAME = "Photo";
    public const string ART_TYPE_CARD = "Card";
    public const string THUMBNAIL_PREFIX = "TH_";
    public const int THUMBNAIL_WIDTH = 192;
    public const string TIME_STAMP_PENDING = "(PENDING)";

    /// <summary>URL of the file; empty while it is being saved.</summary>
    public string? ImageURL;
    public string? TemplateName;
    public string? SubType;
    public string? PhotoFrame;
    public string? PhotoFrameMask;
    public string? Border;

    [XmlElement("Decal")]
    public ImageDataDecal[]? Decal;

    /// <summary>State of a slot.</summary>
    public enum SlotState
    {
        FREE = 0,
        USED = 1,
        SAVE_PENDING = 2,
        DELETE_PENDING = 3,
    }

    /// <summary>Type of an operation on a slot.</summary>
    public enum ImageOperationType
    {
        LOAD = 0,
        SAVE = 1,
        DELETE = 2,
    }

    /// <summary>Copies a record for an upload, without the URL.</summary>
    public void CopyData(ImageData from)
    {
        Copy(from);
        ImageURL = "";
        if (string.IsNullOrEmpty(TemplateName))
            TemplateName = "T";
    }

    internal void Copy(ImageData from)
    {
        ImageURL = from.ImageURL;
        TemplateName = from.TemplateName;
        SubType = from.SubType;
        PhotoFrame = from.PhotoFrame;
        PhotoFrameMask = from.PhotoFrameMask;
        Border = from.Border;
        Decal = from.Decal;
    }
}
