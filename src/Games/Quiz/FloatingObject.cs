namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

/// <summary>
/// Base of all that floats in and out; raises an event when an animation clip ends. Used as it is for the character that asks.
/// </summary>
public class FloatingObject : ZVBehaviour
{
    public const string mNPCCorrectTrigger = "Correct";
    public const string mNPCInCorrectTrigger = "InCorrect";
    public const string mNPCEntryAnim = "FlyIn01";
    public const string mNPCExitTrigger = "FlyOut";

    [Usually("#")]
    public ZVAnimator m_Animator;

    static FloatingObject() => Stage.Resetting += () => _OnAnimationEnd = null;

    /// <summary>Raised with the name of the clip when an animation of any floating object has ended.</summary>
    public static event Action<string>? _OnAnimationEnd;

    public enum ObjectType
    {
        NPC,
        AnswerObject,
    }

    public void SetActive(bool active) => Owner.Active = active;

    public void PlayAnimation(string name) => m_Animator.Play(name, false);

    public virtual void Exit() => PlayAnimation(mNPCExitTrigger);

    /// <summary>Called by an event at the end of each animation clip.</summary>
    public virtual void OnAnimationEnd(string name)
    {
        if (name == mNPCExitTrigger)
            SetActive(false);
        _OnAnimationEnd?.Invoke(name);
    }
}
