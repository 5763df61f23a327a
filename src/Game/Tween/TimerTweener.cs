/*
 * Waits for a while by running a tween that changes nothing, on an object made just for it. That
 * object is destroyed when progress reaches 1.
 */
namespace DEZidaz.Tween;

/// <summary>Tweener that only waits.</summary>
internal sealed class TimerTweener : Tweener
{
    /// <summary>
    /// An own object for each timer keeps Tween.Stop and Tween.Pause on other objects from touching
    /// it.
    /// </summary>
    public TimerTweener() => pTweenObject = new SceneObject("Timer");

    protected override void DoAnim(float val)
    {
        if (val >= 1)
            StageObject.Destroy(pTweenObject);
    }

    protected override void DoAnimReverse(float val) => DoAnim(val);
}
