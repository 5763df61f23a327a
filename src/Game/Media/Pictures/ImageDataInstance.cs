namespace DEZidaz.ImageData;

using System.Text;

/// <summary>Slot that holds a picture, with its state.</summary>
public class ImageDataInstance : ImageData
{
    public int mSlotIndex = -1;
    public string mType = "";
    public SceneObject? mMsgObject;
    public string mReadyMsg = "OnImageLoaded";
    public Texture? mIconTexture;
    public bool mIsLoaded;
    public bool mIsDownLoading;

    /// <summary>True if the slot is marked for the next batch.</summary>
    public bool mIsDirty;

    /// <summary>True while a batch upload is waiting for the server's answer.</summary>
    internal bool mIsSending;

    /// <summary>True if the next batch is to delete the picture on the server.</summary>
    public bool mDeleteMe;

    /// <summary>Name of the copy that stays on the device until the server has the picture.</summary>
    internal string mUnsentName = "";
    internal byte[] mUnsentPicture = [];

    /// <summary>Number of saves. If it has changed, an answer belongs to an earlier save.</summary>
    internal int mSaves;

    public SlotState pSlotState { get; set; }

    /// <summary>State before the running operation, to be restored if that fails.</summary>
    public SlotState pPreviousSlotState { get; set; }

    public bool pIsMetadataLoaded { get; set; }
    public List<ImageUserData> pPendingRequests { get; } = [];

    public string GetDebugString()
    {
        var text = new StringBuilder($"ImageData : Slot = {mSlotIndex} type = {mType}\nImgeURL = {ImageURL}\n");
        if (mIconTexture != null)
            text.Append($"Texture Name : {mIconTexture.Name}  Width = {mIconTexture.Width}\n");
        text.Append($"Template = {TemplateName}\nBorder = {Border}\n");
        for (var i = 0; i < (Decal?.Length ?? 0); i++)
            text.Append(
                $"-- decal[{i}] name = {Decal![i].Name}({Decal[i].Position?.X},{Decal[i].Position?.Y},{Decal[i].Width},{Decal[i].Height})\n"
            );
        return text.ToString();
    }

    /// <summary>Called when the picture has loaded or the request has failed: notifies the listener.</summary>
    internal void OnReady()
    {
        mIsLoaded = true;
        mIsDownLoading = false;
        var listener = mMsgObject;
        mMsgObject = null;
        if (listener != null)
            listener.Send(mReadyMsg, this);
    }
}
