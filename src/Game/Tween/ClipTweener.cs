/*
 * Starts the clip on construction and takes its progress from the clip's own time, not from the
 * value passed in, in both directions.
 */
namespace DEZidaz.Tween;

/// <summary>Tweener that plays an animation clip and finishes when the clip ends.</summary>
internal sealed class ClipTweener : Tweener
{
    private readonly ClipPlayer mAnim;
    private readonly string mAnimName;

    public ClipTweener(SceneObject target, ClipPlayer player, string name)
    {
        pTweenObject = target;
        mAnim = player;
        mAnimName = name;
        player.Play(name);
    }

    protected override void DoAnim(float val)
    {
        var clip = mAnim.Find(mAnimName);
        // A missing or empty clip counts as finished, which also avoids dividing by zero.
        mValue = clip == null || clip.Length <= 0 ? 1 : mAnim.GetTime(mAnimName) / clip.Length;
    }

    protected override void DoAnimReverse(float val) => DoAnim(val);
}
