namespace DEZidaz.Tween;

using System.Collections;

/// <summary>Advances all running tweens once per tick. It is destroyed with its scene, and the tweens with it.</summary>
[UpdateRank(Rank.Tweens)]
public class TweenUpdater : AutoInstantiateSingleton<TweenUpdater>
{
    // Finished and stopped tweens become null until the next tick, so that a running pass neither skips a tween nor updates one twice.
    private readonly List<Tweener?> mTweeners = [];

    /// <summary>Tick in which tweens were last updated.</summary>
    private int mTick;

    /// <summary>Number of tweens that have been updated in that tick.</summary>
    private int mStepped;

    internal static void Add(Tweener tweener) => pInstance.mTweeners.Add(tweener);

    /// <summary>Running tweens, in the order in which they were started.</summary>
    public static IEnumerable<Tweener> pTweeners => pInstance.mTweeners.OfType<Tweener>();

    protected override void OnCreate()
    {
        base.OnCreate();
        Tweener.pOnAnimationCompleted += OnAnimDone;
    }

    protected override void OnDestroy()
    {
        Tweener.pOnAnimationCompleted -= OnAnimDone;
        base.OnDestroy();
    }

    public void OnAnimDone(Tweener tweener)
    {
        if (mTweeners.IndexOf(tweener) is >= 0 and var index)
            mTweeners[index] = null;
    }

    internal void Remove(SceneObject target)
    {
        for (var i = 0; i < mTweeners.Count; i++)
            if (mTweeners[i] is { } tweener && ReferenceEquals(tweener.pTweenObject, target))
                mTweeners[i] = null;
    }

    /// <summary>Updates the tweens at once: the first tween of a scene creates this component, perhaps late in the tick.</summary>
    protected override void Start()
    {
        Step();
        StartRoutine(StepLast());
    }

    protected override void Update() => Step();

    /// <summary>
    /// Also updates the tweens that were started late in this tick, by a coroutine or the start of a screen. Otherwise an object that is
    /// about to fade in would be fully visible for one frame.
    /// </summary>
    private IEnumerator StepLast()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (Enabled)
                Step();
        }
    }

    /// <summary>Updates each tween that hasn't been updated in this tick.</summary>
    private void Step()
    {
        if (mTick != Clock.Tick)
        {
            mTick = Clock.Tick;
            mStepped = 0;
            mTweeners.RemoveAll(tweener => tweener == null);
        }
        // Tweens that are started during this pass are appended to the list, so they are updated in it, too.
        for (; mStepped < mTweeners.Count; mStepped++)
        {
            try
            {
                mTweeners[mStepped]?.DoUpdate();
            }
            catch (Exception e)
            {
                Log.Exception(e, this);
            }
        }
    }
}
