namespace DEZidaz.Avatar;

using System.Collections;

/// <summary>
/// Copy of the child's avatar that dances. Appears as soon as the child's look is known, changes its clothes with the child, and disappears
/// with its object.
/// </summary>
public class GladChild : Component
{
    private const string Gesture = "Dance";

    public float _Scale = 1;

    private SceneObject? mFigure;

    protected override void OnEnable() => StartRoutine(Dance());

    protected override void OnDisable() => Leave();

    private void Leave()
    {
        if (mFigure != null)
            Destroy(mFigure);
        mFigure = null;
    }

    private IEnumerator Dance()
    {
        while (AvatarData.pInstance == null)
            yield return null;
        var changes = AvatarData.pChanges;
        if (AvatarData.MakeTwin(Owner, _Scale) is not { } twin)
            yield break;
        mFigure = twin.mAvatar;
        twin.LoadBundlesAndUpdateAvatar();
        // Hidden until the next tick, in which its animation starts: before, it would stand stiffly.
        var size = mFigure!.Transform.LocalScale;
        mFigure.Transform.LocalScale = Vector3.Zero;
        yield return null;
        mFigure!.Transform.LocalScale = size;
        mFigure.GetBelow<AvatarAnim>()!.PlayCannedAnim(Gesture, false, false, false, null);
        while (AvatarData.pChanges == changes)
            yield return null;
        Leave();
        StartRoutine(Dance());
    }
}
