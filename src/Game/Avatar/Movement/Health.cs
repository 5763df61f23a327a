namespace DEZidaz.Avatar;

/// <summary>How a figure fares: health and air come back by themselves, and a hit protects it from the next one for a moment.</summary>
internal sealed class Health(AvatarController figure)
{
    private bool mIsKnown;
    private float mProtectionLeft;

    public bool IsProtected => mProtectionLeft > 0;

    private AvatarStats Stats => figure._Stats;

    /// <summary>The child's rank says how much it can bear.</summary>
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
