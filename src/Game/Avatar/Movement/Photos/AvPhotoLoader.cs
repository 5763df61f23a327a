namespace DEZidaz.Avatar;

/// <summary>Pending request for a photo.</summary>
public class AvPhotoLoader(AvatarPhotoManager inManager, string inUserID, AvatarData.InstanceInfo inAvatar)
{
    public AvPhotoCallback? _Callback;
    public object? _UserData;
    public Texture? _DstTexture;

    public string _UserID => inUserID;

    /// <summary>Figure to photograph, which is shared by all requests for one child.</summary>
    public AvatarData.InstanceInfo pAvatarInst => inAvatar;

    /// <summary>Ticks to wait once the figure is complete.</summary>
    public int pFrameCounter { get; set; } = 3;

    /// <summary>Returns true once the photo has been delivered.</summary>
    public bool Update()
    {
        if (!inAvatar.pIsReady || pFrameCounter-- >= 1)
            return false;
        var picture = inManager.pPictureCache.GetValueOrDefault(inUserID)
            ?? inManager.TakeAShot(inAvatar.mAvatar, _DstTexture, inUserID, true);
        _Callback?.Invoke(picture, _UserData);
        return true;
    }
}
