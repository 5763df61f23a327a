namespace DEZidaz.Avatar;

/// <summary>Health and air of an avatar: both regenerate, and after a hit the avatar is immune for a moment.</summary>
internal sealed class Health(AvatarController figure)
{
    private bool mIsKnown;
    private float mProtectionLeft;

    public bool IsProtected => mProtectionLeft > 0;

    private AvatarStats Stats => figure._Stats;

    /// <summary>Sets the initial health once the child's rank is known, on which the maximum depends.</summary>
    public void TakeFromRank()
    {
        if (mIsKnown || !UserRankData.pIsReady)
            return;
        mIsKnown = true;
        figure.pCanRegenHealth = true;
        Stats._MaxHealth = UserRankData.GetAttribute(UserRankData.pInstance?.RankID ?? 1, "HEALTH", 1f, true);
        Stats._CurrentHealth = Stats._MaxHealth;
        Stats._CurrentAir = Stats._MaxAir;
    }

    public void Recover()
    {
        if (figure.pCanRegenHealth && AvAvatar.pLevelState != AvatarLevelState.RACING)
            Stats.Heal(Clock.Delta);
        if (figure.IsAirRefillingAllowed())
            Stats.Breathe(Clock.Delta);
        FadeProtection();
    }

    public void Protect(float seconds) => mProtectionLeft = seconds;

    public void Unprotect() => mProtectionLeft = -1;

    public void FadeProtection()
    {
        if (IsProtected)
            mProtectionLeft -= Clock.Delta;
    }
}
