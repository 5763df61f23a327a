namespace DEZidaz.Avatar;

/// <summary>Poses the child's avatar at a marker of a loading scene, and starts the load once it stands there.</summary>
public class AvatarLoadingUI : Component
{
    private const float OutOfSight = 10;

    public string _AvatarAnimation = "Idle";

    /// <summary>Ticks for which the avatar stays out of sight while it takes up its pose.</summary>
    public int _FrameDelayCounter = 5;

    private Transform? mMarker;
    private LoadProcessor? mLoadProcessor;
    private string mLoadResName = "";
    private bool mIdlePlayed;

    public delegate void LoadProcessor(string inResName);

    public void SetupAvatar(Transform? inMarker)
    {
        mMarker = inMarker;
        AvAvatar.SetDisplayNameVisible(false);
        if (AvAvatar.pObject != null)
            AvAvatar.pObject.Active = true;
        AvAvatar.SetParentTransform(null);
        AvAvatar.SetScale(Vector3.One);
        AvAvatar.pState = AvatarState.NONE;
        AvAvatar.pSubState = AvatarSubState.NORMAL;
        if (inMarker == null)
            return;
        AvAvatar.SetPosition(inMarker);
        Step(-OutOfSight);
    }

    public void SetLoadProcessor(LoadProcessor inProcessor, string inResName)
    {
        mLoadProcessor = inProcessor;
        mLoadResName = inResName;
    }

    protected override void Update()
    {
        if (!mIdlePlayed)
        {
            mIdlePlayed = true;
            AvAvatar.PlayAnim(_AvatarAnimation, WrapMode.Loop);
        }
        if (mLoadProcessor is not { } load || _FrameDelayCounter-- > 0)
            return;
        _FrameDelayCounter = 0;
        if (mMarker != null)
            Step(OutOfSight);
        mLoadProcessor = null;
        load(mLoadResName);
    }

    private static void Step(float way)
    {
        if (AvAvatar.pObject != null)
            AvAvatar.pObject.Transform.Move(new Vector3(0, 0, way));
    }
}
