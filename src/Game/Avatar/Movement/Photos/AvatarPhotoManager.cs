namespace DEZidaz.Avatar;

/// <summary>
/// Takes photos of children's avatars for lists: each figure is dressed far below the world and photographed once, and the photo is cached
/// for the rest of the run.
/// </summary>
public class AvatarPhotoManager : Component
{
    private static readonly Vector3 CopyPlace = new(0, -5000, 0);

    /// <summary>Where a figure stands in front of the camera.</summary>
    private static readonly Vector3 PhotoPlace = new(50, 0, 0);

    public AvatarPictureCamera _AvatarCam;
    public Light? _AvatarLight;

    /// <summary>Shows the head instead of the whole figure.</summary>
    public bool _IsHeadShot;
    public int _WaitFrames = 3;
    public int _RenderTextureWidth = 64;
    public int _RenderTextureHeight = 64;
    public Vector3 _HeadShotCamOffset = new(0, .1f, 1.3f);

    /// <summary>Keeps the figure and shows it live, instead of a still photo.</summary>
    public bool _LiveShot;

    private static AvatarPhotoManager? mInstance;
    private static int mIdx;

    private readonly List<AvPhotoLoader> mLoaders = [];
    private SceneObject? mLiveAvatar;
    private AvatarData.InstanceInfo? mLiveInstance;

    static AvatarPhotoManager() =>
        Stage.Resetting += () =>
        {
            mInstance = null;
            mIdx = 0;
        };

    [Living]
    public static AvatarPhotoManager? pInstance => mInstance.OrNull();

    /// <summary>Cached photos by user ID.</summary>
    public Dictionary<string, Texture> pPictureCache { get; } = [];

    public static AvatarPhotoManager? Init(string inName)
    {
        if (Stage.Find(inName) is { } known)
            return known.Get<AvatarPhotoManager>();
        if (ResourceManager.LoadAssetFromResources<Template>(inName) is not { } template)
            return null;
        var rig = template.Copy();
        rig.Name = inName;
        return rig.Get<AvatarPhotoManager>();
    }

    /// <summary>Creates a figure that is dressed like a child's avatar and stands still.</summary>
    public static AvatarData.InstanceInfo LoadAvatar(string inUserID)
    {
        var instance = new AvatarData.InstanceInfo { mMergeWithDefault = true };
        if (ResourceManager.LoadAssetFromResources<Template>(AvAvatar.GetAvatarTemplateName()) is { } template)
        {
            var figure = template.Root.Copy(CopyPlace, Quaternion.Identity);
            figure.Name = "Photo Avatar " + inUserID;
            figure.Tag = "";
            instance.mAvatar = figure;
            if (figure.Get<AvatarController>() is { } controller)
            {
                controller._ControlMode = AvatarControlMode.NONE;
                controller.pState = AvatarState.PAUSED;
                controller.DoUpdate();
            }
            if (figure.GetBelow<AvatarBlink>() is { } blink)
                blink.Enabled = false;
        }
        AvatarData.Load(instance, inUserID);
        return instance;
    }

    protected override void OnCreate()
    {
        if (pInstance != null)
        {
            Destroy(Owner);
            return;
        }
        mInstance = this;
        Owner.Keep();
        var camera = _AvatarCam.camera!;
        if (camera.Target == null)
            camera.Target = new CameraTexture(_RenderTextureWidth, _RenderTextureHeight)
            {
                Name = "Render Texture for " + Name,
            };
        else
        {
            _RenderTextureWidth = camera.Target.Width;
            _RenderTextureHeight = camera.Target.Height;
        }
        // The camera renders only on request.
        camera.Enabled = false;
        SwitchLight(false);
    }

    protected override void Update()
    {
        for (var i = mLoaders.Count - 1; i >= 0; i--)
            if (mLoaders[i].Update())
                mLoaders.RemoveAt(i);
    }

    public void TakePhotoUI(string inUserID, AvPhotoCallback? inCallback, object? inUserData) =>
        TakePhotoUI(inUserID, null, inCallback, inUserData);

    /// <summary>Requests a photo for the UI; the default image is shown until it is finished.</summary>
    public void TakePhotoUI(string inUserID, Texture? inDefaultImage, AvPhotoCallback? inCallback, object? inUserData)
    {
        if (AnswerFromCache(inUserID, inCallback, inUserData))
            return;
        var picture = mLoaders.Find(loader => loader._UserID == inUserID)?._DstTexture;
        if (picture == null)
        {
            picture = new Texture(_RenderTextureWidth, _RenderTextureHeight) { Name = "T2D " + mIdx++ };
            if (inDefaultImage != null)
                Fill(picture, inDefaultImage);
        }
        TakePhoto(inUserID, picture, inCallback, inUserData);
    }

    public void TakePhoto(string inUserID, Texture? inDstTexture, AvPhotoCallback? inCallback, object? inUserData)
    {
        DestroyLiveShot();
        if (AnswerFromCache(inUserID, inCallback, inUserData))
            return;
        if (inDstTexture != null)
            inDstTexture.Name = "PhotoManager-" + inUserID;
        var avatar = mLoaders.Find(loader => loader._UserID == inUserID)?.pAvatarInst ?? LoadAvatar(inUserID);
        mLoaders.Add(
            new AvPhotoLoader(this, inUserID, avatar)
            {
                _Callback = inCallback,
                _UserData = inUserData,
                _DstTexture = inDstTexture,
                pFrameCounter = _WaitFrames,
            }
        );
    }

    /// <summary>Photographs a dressed figure, which is then destroyed.</summary>
    public virtual Texture? TakeAShot(
        SceneObject? inAvatar,
        Texture? inDstTexture,
        string inUserID,
        bool inIsMovingAllowed
    )
    {
        if (inAvatar == null)
            return null;
        SwitchLight(true);
        if (inIsMovingAllowed)
        {
            inAvatar.SetParent(Owner);
            inAvatar.Transform.LocalPosition = PhotoPlace;
            inAvatar.Transform.LocalRotation = Quaternion.Identity;
        }
        if (_IsHeadShot)
            LookAtHead(inAvatar);
        if (_LiveShot)
        {
            mLiveAvatar = inAvatar;
            mLiveInstance = mLoaders.Find(loader => loader._UserID == inUserID)?.pAvatarInst;
            _AvatarCam.camera!.Enabled = true;
            return _AvatarCam.pPictTexture;
        }
        _AvatarCam.OnTakePicture(inAvatar, false);
        Destroy(inAvatar);
        SwitchLight(false);
        mLoaders.Find(loader => loader._UserID == inUserID)?.pAvatarInst.Release();
        if (inDstTexture == null)
            return _AvatarCam.pPictTexture;
        _AvatarCam.OnCopyRenderBuffer(inDstTexture);
        pPictureCache[inUserID] = inDstTexture;
        return inDstTexture;
    }

    /// <summary>Photographs the head of any object, which is put back to its place afterward.</summary>
    public virtual void TakeAShot(SceneObject inObject, ref Texture? ioDstTexture, Transform inHead)
    {
        if (ioDstTexture == null)
            ioDstTexture = new Texture(_RenderTextureWidth, _RenderTextureHeight);
        var parent = inObject.Parent;
        var place = inObject.Transform.LocalPosition;
        var turn = inObject.Transform.LocalRotation;
        var eye = _AvatarCam.Transform;
        var eyePlace = eye.LocalPosition;
        var eyeTurn = eye.LocalRotation;
        SwitchLight(true);
        inObject.SetParent(Owner);
        inObject.Transform.LocalPosition = PhotoPlace;
        inObject.Transform.LocalRotation = Quaternion.Identity;
        LookAt(inHead, inObject.Transform.LocalScale.Y);
        _AvatarCam.OnTakePicture(inObject, false);
        SwitchLight(false);
        _AvatarCam.OnCopyRenderBuffer(ioDstTexture);
        inObject.SetParent(parent);
        inObject.Transform.LocalPosition = place;
        inObject.Transform.LocalRotation = turn;
        eye.LocalPosition = eyePlace;
        eye.LocalRotation = eyeTurn;
    }

    public virtual void DestroyLiveShot()
    {
        if (mLiveAvatar == null)
            return;
        SwitchLight(false);
        _AvatarCam.camera!.Enabled = false;
        mLiveInstance?.Release();
        Destroy(mLiveAvatar);
        mLiveAvatar = null;
        mLiveInstance = null;
    }

    private bool AnswerFromCache(string user, AvPhotoCallback? callback, object? userData)
    {
        if (!pPictureCache.TryGetValue(user, out var picture))
            return false;
        callback?.Invoke(picture, userData);
        return true;
    }

    private void SwitchLight(bool on)
    {
        if (_AvatarLight != null)
            _AvatarLight.Enabled = on;
    }

    private void LookAtHead(SceneObject figure)
    {
        if (Utilities.FindChildTransform(figure, "Head_J") is { } head)
            LookAt(head, figure.Transform.LocalScale.Y);
    }

    private void LookAt(Transform head, float scale)
    {
        var offset = _HeadShotCamOffset with { Y = _HeadShotCamOffset.Y * scale };
        _AvatarCam.Transform.Position = head.ToWorld(offset);
        _AvatarCam.Transform.LookAt(head.Position + offset with { Z = 0 });
    }

    private static void Fill(Texture picture, Texture image)
    {
        for (var y = 0; y < picture.Height; y++)
        for (var x = 0; x < picture.Width; x++)
            picture.SetPixel(x, y, image.Sample((x + .5f) / picture.Width, (y + .5f) / picture.Height));
        picture.Apply();
    }
}
