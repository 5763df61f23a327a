namespace DEZidaz.Tween;

/// <summary>Moves all tweens on, once a tick. It goes with its scene, and the tweens with it.</summary>
[UpdateRank(Rank.Tweens)]
public class TweenUpdater : AutoInstantiateSingleton<TweenUpdater>
{
    // A finished or stopped tween leaves a gap, so that none is skipped or stepped twice during the pass.
    private readonly List<Tweener?> mTweeners = [];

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

    protected override void Update()
    {
        // Tweens that begin meanwhile join this pass.
        for (var i = 0; i < mTweeners.Count; i++)
        {
            try
            {
                mTweeners[i]?.DoUpdate();
            }
            catch (Exception e)
            {
                Log.Exception(e, this);
            }
        }
        mTweeners.RemoveAll(tweener => tweener == null);
    }
}
