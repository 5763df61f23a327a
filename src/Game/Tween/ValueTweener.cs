namespace DEZidaz.Tween;

/// <summary>
/// Tweener that interpolates between two values and writes the result to its target. Some easing functions overshoot both ends.
/// </summary>
internal sealed class ValueTweener : Tweener
{
    private readonly Vector4 mFrom;
    private readonly Vector4 mTo;
    private readonly Action<Vector4> mWrite;

    public ValueTweener(SceneObject target, Vector4 from, Vector4 to, Action<Vector4> write)
    {
        pTweenObject = target;
        mFrom = from;
        mTo = to;
        mWrite = write;
    }

    protected override void DoAnim(float val) => mWrite(mTo * val + mFrom * (1 - val));

    protected override void DoAnimReverse(float val) => mWrite(mFrom * val + mTo * (1 - val));
}
