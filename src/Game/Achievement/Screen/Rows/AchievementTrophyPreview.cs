/*
 * Attaches coins to a trophy model and plays the model's animations. A caller sets pTrophy once
 * the model is loaded, which also looks up the animator that the Play methods go through.
 * ShowTickets and GetTicketsPosition both depend on the marker found under that trophy. Without a
 * trophy the Play methods do nothing and the position is zero.
 */
namespace DEZidaz;

/// <summary>Animated trophy in a row of the achievements screen; it holds coins while the reward of a star can be claimed.</summary>
public class AchievementTrophyPreview : Component
{
    /// <summary>
    /// Value of parameterType that makes PlayAnimation pass true as the animator's second argument;
    /// any other value, such as the 0 of the claim animation, passes false.
    /// </summary>
    private const int Trigger = 9;

    public Template m_Tickets;

    /// <summary>Path of the trophy's part that holds the coins.</summary>
    public string m_TicketMarker = "Body/MainRoot";
    /// <summary>
    /// Placement relative to the marker, applied again on each ShowTickets, so changed values take
    /// effect the next time the coins are shown.
    /// </summary>
    public Vector3 m_TicketsLocalPosition;
    public Vector3 m_TicketsLocalRotation;
    public Vector3 m_TicketsLocalScale = Vector3.One;
    public string m_IdleClipName = "Idle";
    public string m_InprogressAchievementClipName = "AchProgress";
    public string m_ClaimAchievementClipName = "AchClaim";
    public string m_CompleteAchievementClipName = "AchComplete";

    private SceneObject? mTickets;
    private TrophyAnimator? mAnimator;

    public SceneObject? pTrophy
    {
        get;
        set
        {
            field = value;
            mAnimator = value == null ? null : value.Get<TrophyAnimator>();
        }
    }

    /// <summary>
    /// Stays false for a trophy that has no TrophyAnimator, even though pTrophy is set.
    /// </summary>
    public bool pIsTrophyLoaded => mAnimator != null;

    /// <summary>
    /// The callback runs before this method returns, and only if the marker was found; without a
    /// trophy or marker nothing is shown and completed isn't called.
    /// </summary>
    public void ShowTickets(Action? completed)
    {
        if (FindMarker() is not { } marker)
            return;
        // The coins are copied once and then reused, since HideTickets only deactivates them.
        if (mTickets == null)
            mTickets = m_Tickets.Copy(marker);
        mTickets.Active = true;
        mTickets.Transform.LocalPosition = m_TicketsLocalPosition;
        mTickets.Transform.LocalRotation = Maths.Turn(
            m_TicketsLocalRotation.X,
            m_TicketsLocalRotation.Y,
            m_TicketsLocalRotation.Z
        );
        mTickets.Transform.LocalScale = m_TicketsLocalScale;
        completed?.Invoke();
    }

    public void HideTickets()
    {
        if (mTickets != null)
            mTickets.Active = false;
    }

    public void PlayAnimation(string name, int parameterType, bool fidgetOn, bool randomOffset)
    {
        if (mAnimator != null)
            mAnimator.PlayAnimation(name, parameterType == Trigger, fidgetOn, randomOffset);
    }

    public void PlayAchievementClaimRewardAnimation() => PlayAnimation(m_ClaimAchievementClipName, 0, false, true);

    public void PlayAchievementInprogressAnimation() =>
        PlayAnimation(m_InprogressAchievementClipName, Trigger, true, false);

    public void PlayAchievementCompleteAnimation() =>
        PlayAnimation(m_CompleteAchievementClipName, Trigger, true, false);

    public void PlayAnimationIdle() => PlayAnimation(m_IdleClipName, Trigger, true, false);

    /// <summary>
    /// World position of the marker, or zero if there is no trophy or it lacks the marker.
    /// </summary>
    public Vector3 GetTicketsPosition() => FindMarker()?.Transform.Position ?? Vector3.Zero;

    private SceneObject? FindMarker() => pTrophy == null ? null : pTrophy.FindChild(m_TicketMarker);
}
