namespace ZVQMiniGames.EduNinja;

/// <summary>Countdown before a question: three, two, one.</summary>
[Needs(typeof(ClipPlayer))]
public class CountDown : Component
{
    public string m_AnimationName = "SliceCountDown";

    private bool mIsCounting;

    /// <summary>Starts the countdown and returns a wait that ends with it.</summary>
    public Wait StartCountDown()
    {
        mIsCounting = Owner.Active = true;
        Get<ClipPlayer>()!.Play(m_AnimationName);
        return Wait.While(() => mIsCounting);
    }

    /// <summary>Called by an event at the end of the clip.</summary>
    public void FinishedCountDown() => mIsCounting = Owner.Active = false;
}
