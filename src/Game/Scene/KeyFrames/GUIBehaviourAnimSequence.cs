/*
 * Chains effects through their completion events: starting one subscribes to its _OnAnimComplete,
 * whose handler unsubscribes and starts the next, until none is left and _OnSequenceComplete is
 * raised. An empty list completes at once, inside Play.
 */
namespace ZVQMiniGames.TraceMode;

/// <summary>Plays effects one after another.</summary>
public class GUIBehaviourAnimSequence
{
    private readonly List<GUIBehaviourAnim> mAnimList = [];
    private int mCurrentAnimIndex = -1;

    public event Action? _OnSequenceComplete;

    public void AddAnim(GUIBehaviourAnim anim) => mAnimList.Add(anim);

    public void Play() => PlayNextAnim();

    public void PlayNextAnim()
    {
        if (mCurrentAnimIndex + 1 >= mAnimList.Count)
        {
            _OnSequenceComplete?.Invoke();
            return;
        }
        var next = mAnimList[++mCurrentAnimIndex];
        // Subscribed before Play, so that an effect that completes within Play still moves the
        // sequence on.
        next._OnAnimComplete += OnAnimComplete;
        next.Play();
    }

    private void OnAnimComplete(GUIBehaviourAnim anim)
    {
        anim._OnAnimComplete -= OnAnimComplete;
        PlayNextAnim();
    }
}
