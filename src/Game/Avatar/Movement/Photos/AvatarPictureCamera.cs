namespace DEZidaz.Avatar;

/// <summary>Camera that takes single pictures of whatever is in front of it.</summary>
[Needs(typeof(Camera))]
public class AvatarPictureCamera : ZVBehaviour
{
    /// <summary>Aspect ratio (width to height); 0 for that of the picture.</summary>
    public float _Aspect;

    private static Texture? mSendTexture;
    private float mLastAspect;

    static AvatarPictureCamera() => Stage.Resetting += () => mSendTexture = null;

    public CameraTexture? pPictTexture => camera!.Target;

    protected override void OnCreate()
    {
        base.OnCreate();
        mLastAspect = camera!.Aspect = _Aspect;
    }

    protected override void Update()
    {
        if (_Aspect != mLastAspect)
            mLastAspect = camera!.Aspect = _Aspect;
    }

    public void OnTakePicture(SceneObject? inTarget) => OnTakePicture(inTarget, true);

    public void OnTakePicture(SceneObject? inTarget, bool inLookAtCamera)
    {
        if (inTarget == null)
        {
            ZVDebug.LogError("ERROR: TARGET OBJECT IS NULL!!");
            return;
        }
        if (pPictTexture == null)
        {
            ZVDebug.LogError("ERROR: FAILED TO GET RENDER TEXTURE!!");
            return;
        }
        if (inLookAtCamera)
            inTarget.Transform.LookAt(transform.Position);
        camera!.Draw();
    }

    /// <summary>Copies the picture to a texture that all cameras of this kind share.</summary>
    public bool OnCopyRenderBuffer()
    {
        if (mSendTexture == null && pPictTexture != null)
            mSendTexture = new Texture(pPictTexture.Width, pPictTexture.Height);
        return OnCopyRenderBuffer(mSendTexture);
    }

    public bool OnCopyRenderBuffer(Texture? inSaveTexture)
    {
        if (pPictTexture == null || inSaveTexture == null)
        {
            ZVDebug.LogError(
                pPictTexture == null ? "ERROR: FAILED TO GET RENDER TEXTURE!!" : "ERROR: FAILED TO GET SEND TEXTURE!!"
            );
            return false;
        }
        var picture = pPictTexture.Read();
        if (picture.Width != inSaveTexture.Width || picture.Height != inSaveTexture.Height)
            inSaveTexture.Resize(picture.Width, picture.Height);
        picture.Pixels.CopyTo(inSaveTexture.Pixels);
        inSaveTexture.Apply();
        return true;
    }
}
