namespace DEZidaz.Tween;

/// <summary>Tweener that shakes its target about its local position, and puts it back at the end.</summary>
internal sealed class Shake : Tweener
{
    private readonly Vector3 mOriginalPosition;
    private readonly float mShakeAmount;
    private readonly bool mFlat;

    public Shake(SceneObject target, float amount, bool flat)
    {
        pTweenObject = target;
        // An object that is already shaking isn't in its place.
        var current = TweenUpdater.pTweeners.OfType<Shake>().FirstOrDefault(other => other.pTweenObject == target);
        mOriginalPosition = current?.mOriginalPosition ?? target.Transform.LocalPosition;
        mShakeAmount = amount;
        mFlat = flat;
    }

    protected override void DoAnim(float val)
    {
        var transform = pTweenObject.Transform;
        var place = val == 1 ? mOriginalPosition : mOriginalPosition + Chance.InSphere() * mShakeAmount;
        transform.LocalPosition = mFlat ? place with { Z = transform.LocalPosition.Z } : place;
    }

    protected override void DoAnimReverse(float val) => DoAnim(val);
}
