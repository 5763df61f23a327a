namespace DEZidaz.Avatar;

/// <summary>One picture that is waited for.</summary>
public class AvPhotoLoader(AvatarPhotoManager inManager, string inUserID, AvatarData.InstanceInfo inAvatar)
{
    public AvPhotoCallback? _Callback;
    public object? _UserData;
    public Texture? _DstTexture;

    public string _UserID => inUserID;

    /// <summary>Requests for one child share the figure.</summary>
    public AvatarData.InstanceInfo pAvatarInst => inAvatar;

    /// <summary>Ticks between the figure's last piece and the picture.</summary>
    public int pFrameCounter { get; set; } = 3;

    /// <summary>True once the picture is delivered.</summary>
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
