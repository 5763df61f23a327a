namespace ZVQMiniGames.MultipleChoice.BalloonQuiz;

/// <summary>Floats in and away again, and tells when one of its clips has ended. By itself it is the character that asks.</summary>
public class FloatingObject : ZVBehaviour
{
    public const string mNPCCorrectTrigger = "Correct";
    public const string mNPCInCorrectTrigger = "InCorrect";
    public const string mNPCEntryAnim = "FlyIn01";
    public const string mNPCExitTrigger = "FlyOut";

    [Usually("#")]
    public ZVAnimator m_Animator;

    static FloatingObject() => Stage.Resetting += () => _OnAnimationEnd = null;

    /// <summary>With the clip's name, whoever floats.</summary>
    public static event Action<string>? _OnAnimationEnd;

    public enum ObjectType
    {
        NPC,
        AnswerObject,
    }

    public void SetActive(bool active) => Owner.Active = active;

    public void PlayAnimation(string name) => m_Animator.Play(name, false);

    public virtual void Exit() => PlayAnimation(mNPCExitTrigger);

    /// <summary>The clips call it.</summary>
    public virtual void OnAnimationEnd(string name)
    {
        if (name == mNPCExitTrigger)
            SetActive(false);
        _OnAnimationEnd?.Invoke(name);
    }
}
