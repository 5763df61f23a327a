namespace DEZidaz.ImageData;

using System.Xml.Serialization;

/// <summary>
/// A picture that a child has made, as the server describes it; and, in the static members, all that the child keeps: slots by type,
/// their pictures and what is on its way.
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

    /// <summary>Where the file lies; empty while it is being saved.</summary>
    public string? ImageURL;
    public string? TemplateName;
    public string? SubType;
    public string? PhotoFrame;
    public string? PhotoFrameMask;
    public string? Border;

    [XmlElement("Decal")]
    public ImageDataDecal[]? Decal;

    public enum SlotState
    {
        FREE = 0,
        USED = 1,
        SAVE_PENDING = 2,
        DELETE_PENDING = 3,
    }

    public enum ImageOperationType
    {
        LOAD = 0,
        SAVE = 1,
        DELETE = 2,
    }

    /// <summary>The record to send with a picture.</summary>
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
