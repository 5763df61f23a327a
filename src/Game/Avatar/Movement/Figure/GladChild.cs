namespace DEZidaz.Avatar;

using System.Collections;

/// <summary>The child's own figure, dancing. It comes as soon as its look is known, and goes with the place where it stands.</summary>
public class GladChild : Component
{
    private const string Gesture = "Dance";

    public float _Scale = 1;

    private SceneObject? mFigure;

    protected override void OnEnable() => StartRoutine(Dance());

    protected override void OnDisable()
    {
        if (mFigure != null)
            Destroy(mFigure);
        mFigure = null;
    }

    private IEnumerator Dance()
    {
        while (AvatarData.pInstance == null)
            yield return null;
        if (AvatarData.MakeTwin(Owner, _Scale) is not { } twin)
            yield break;
        mFigure = twin.mAvatar;
        twin.LoadBundlesAndUpdateAvatar();
        // Its movements begin with the next tick. Until then it would stand stiffly.
        var size = mFigure!.Transform.LocalScale;
        mFigure.Transform.LocalScale = Vector3.Zero;
        yield return null;
        mFigure!.Transform.LocalScale = size;
        mFigure.GetBelow<AvatarAnim>()!.PlayCannedAnim(Gesture, false, false, false, null);
    }
}
