/*
 * Keeps whom to answer, and in which form, for one request; a slot collects these in
 * pPendingRequests.
 */
namespace DEZidaz.ImageData;

/// <summary>Request that is waiting for a slot.</summary>
public class ImageUserData
{
    public int _Index;
    public string _Type = "";
    public SceneObject? _MsgObject;
    public string? pURL { get; set; }
    public Texture? pImage { get; set; }
    public bool pIsThumbnail { get; set; }
    public Action<ImageResult>? pOnImageProcessed { get; set; }
}
