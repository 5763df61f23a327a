namespace ZVQMiniGames.EduNinja;

/// <summary>Three, two, one.</summary>
[Needs(typeof(ClipPlayer))]
public class CountDown : Component
{
    public string m_AnimationName = "SliceCountDown";

    private bool mIsCounting;

    /// <summary>To wait for.</summary>
    public Wait StartCountDown()
    {
        mIsCounting = Owner.Active = true;
        Get<ClipPlayer>()!.Play(m_AnimationName);
        return Wait.While(() => mIsCounting);
    }

    /// <summary>Told by the clip.</summary>
    public void FinishedCountDown() => mIsCounting = Owner.Active = false;
}
