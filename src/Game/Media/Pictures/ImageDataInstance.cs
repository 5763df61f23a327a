namespace DEZidaz.ImageData;

using System.Text;

/// <summary>One occupied slot.</summary>
public class ImageDataInstance : ImageData
{
    public int mSlotIndex = -1;
    public string mType = "";
    public SceneObject? mMsgObject;
    public string mReadyMsg = "OnImageLoaded";
    public Texture? mIconTexture;
    public bool mIsLoaded;
    public bool mIsDownLoading;

    /// <summary>Goes with the next batch.</summary>
    public bool mIsDirty;

    /// <summary>A batch has it, and the server hasn't answered yet.</summary>
    internal bool mIsSending;

    /// <summary>The next batch deletes the server's picture.</summary>
    public bool mDeleteMe;

    /// <summary>File name of the copy that waits on the device until the server has the picture.</summary>
    internal string mUnsentName = "";
    internal byte[] mUnsentPicture = [];

    /// <summary>Counts the saves: an answer may come when the next one has begun.</summary>
    internal int mSaves;

    public SlotState pSlotState { get; set; }

    /// <summary>What it was before the operation that is under way.</summary>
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

    /// <summary>The picture is there, or will not come.</summary>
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
