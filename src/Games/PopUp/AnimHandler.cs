namespace ZVQMiniGames.Popup;

/// <summary>
/// Animation player for an answer box: plays a clip on all parts that have it, or a queue of clips, and calls back when all are done.
/// </summary>
[SceneRecord]
public class AnimHandler
{
    public List<UIAnim2D> m_AnimatableObjects = [];

    private readonly Queue<string> mQueue = [];
    private string mCurrent = "";
    private int mPlaying;
    private Action? mOnComplete;

    public List<UIAnim2D> pAnimatableObjects => m_AnimatableObjects;

    /// <summary>Ignored while another animation plays, unless <paramref name="force"/> replaces that.</summary>
    public void Play(string animName, Action? onComplete, bool force)
    {
        if (mCurrent.Length > 0)
        {
            if (!force)
                return;
            StopAllAnim(false);
            mQueue.Clear();
        }
        mOnComplete = onComplete ?? mOnComplete;
        mCurrent = animName;
        mPlaying = 0;
        var players = m_AnimatableObjects.FindAll(part => HasAnim(animName, part));
        foreach (var player in players)
        {
            player.OnAnimationComplete -= ProcessAnimComplete;
            player.OnAnimationComplete += ProcessAnimComplete;
            mPlaying++;
        }
        players.ForEach(player => player.Play(animName));
        if (players.Count == 0)
            ProcessAnimComplete();
    }

    public void PlayQueue(List<string> animNames, Action? onComplete, bool force)
    {
        if (mCurrent.Length > 0 && !force)
            return;
        mOnComplete = onComplete;
        if (animNames.Count == 0)
        {
            TriggerOnAnimComplete();
            return;
        }
        animNames.ForEach(mQueue.Enqueue);
        Play(mQueue.Dequeue(), null, force);
    }

    /// <summary>Stops all animations. This counts as their completion unless the callbacks are reset.</summary>
    public void StopAllAnim(bool resetCallbacks)
    {
        if (mCurrent.Length == 0)
            return;
        foreach (var part in m_AnimatableObjects)
        {
            if (resetCallbacks)
                part.OnAnimationComplete -= ProcessAnimComplete;
            part.Stop();
        }
        mCurrent = "";
    }

    public bool HasAnim(string animName, UIAnim2D part) => part.GetIndex(animName) >= 0;

    public void ProcessAnimComplete()
    {
        if (--mPlaying > 0)
            return;
        mCurrent = "";
        if (mQueue.TryDequeue(out var next))
            Play(next, null, false);
        else
            TriggerOnAnimComplete();
    }

    public void TriggerOnAnimComplete()
    {
        var onComplete = mOnComplete;
        UnregisterCallbacks();
        onComplete?.Invoke();
    }

    public void UnregisterCallbacks()
    {
        foreach (var part in m_AnimatableObjects)
            part.OnAnimationComplete -= ProcessAnimComplete;
        mOnComplete = null;
    }
}
