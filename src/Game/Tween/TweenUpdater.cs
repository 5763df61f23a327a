namespace DEZidaz.Tween;

using System.Collections;

/// <summary>Moves all tweens on, once a tick. It goes with its scene, and the tweens with it.</summary>
[UpdateRank(Rank.Tweens)]
public class TweenUpdater : AutoInstantiateSingleton<TweenUpdater>
{
    // A finished or stopped tween leaves a gap, so that none is skipped or stepped twice during the pass.
    private readonly List<Tweener?> mTweeners = [];

    /// <summary>The last tick in which tweens were moved on, and how many have had their step in it.</summary>
    private int mTick;
    private int mStepped;

    internal static void Add(Tweener tweener) => pInstance.mTweeners.Add(tweener);

    /// <summary>Running tweens in the order in which they began.</summary>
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

    /// <summary>The first tween of a scene brings this to life, perhaps when the tick is nearly over.</summary>
    protected override void Start()
    {
        Step();
        StartRoutine(StepLast());
    }

    protected override void Update() => Step();

    /// <summary>What a routine or the start of a screen has begun takes its first step, too: else what is to fade in would be seen whole for one picture.</summary>
    private IEnumerator StepLast()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (Enabled)
                Step();
        }
    }

    /// <summary>Each tween once a tick.</summary>
    private void Step()
    {
        if (mTick != Clock.Tick)
        {
            mTick = Clock.Tick;
            mStepped = 0;
            mTweeners.RemoveAll(tweener => tweener == null);
        }
        // Tweens that begin meanwhile join this pass.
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
