namespace DEZidaz;

/// <summary>Opens the parcels in the trophy room: coins fly into the purse, a trophy goes to its shelf and is presented.</summary>
public partial class TrophyRoomZVQ
{
    public TrophyParcels _Parcels;
    public UITickets _Purse;

    /// <summary>Voice-over that points out the parcels.</summary>
    public SoundClip? _ParcelsVO;

    /// <summary>Said after the name of an achievement that brings coins.</summary>
    public SoundClip? _CoinsVO;

    /// <summary>Said before the name of an achievement that brings a trophy.</summary>
    public SoundClip? _TrophyVO;

    /// <summary>Achievement whose reward the child has come for, or 0.</summary>
    private int mWanted;
    private bool mIsOpening;
    private bool mHasFetched;

    /// <summary>Opens the room over the current scene, and in it the parcel of an achievement.</summary>
    public static void Open(int title) =>
        ObjectTemplateLoader.Load(
            GameConfig.GetKeyData(OwnScene),
            (screen, _) =>
            {
                if (screen != null && screen.GetBelow<TrophyRoomZVQ>() is { } room)
                    room.mWanted = title;
            },
            true
        );

    /// <summary>Opens the parcel that the child has come for. A trophy that was claimed before is presented, too.</summary>
    private void OpenWanted()
    {
        if (!AchievementManager.pIsReady || AchievementManager.FindAchievementTitleInfo(mWanted) is not { } title)
            return;
        mWanted = 0;
        if (AchievementManager.GetRedeemStatus(title) == RedeemStatus.Available)
            OpenParcel(title);
        else if (title.pRelativeLevelProgress == 1)
            Greet(title, []);
    }

    /// <summary>Claims all rewards of an achievement at once. Ignored while a new trophy is still to be presented.</summary>
    public void OpenParcel(AchievementTitleInfo title)
    {
        if (mIsOpening || m_TrophyPreview.pIsZoomIn || mClaimedTrophyId != 0 || m_TrophyMenu.pIsGreetingDue)
            return;
        mIsOpening = true;
        var parcel = _Parcels.FindWidget($"{title._ID}");
        // Loads the trophy's item data first, so that it can be put on its shelf as soon as the child owns it.
        if (title._TrophyRewardItemID > 0)
            ItemData.Load(title._TrophyRewardItemID, (_, _, _) => Fetch(title, [], Open), null);
        else
            Fetch(title, [], Open);

        void Open(List<AchievementReward> rewards)
        {
            mIsOpening = false;
            if (rewards.Count == 0)
                ConnectivityMonitor.ForceCheck();
            else if (rewards.Exists(reward => reward.ItemID == title._TrophyRewardItemID))
                Greet(title, rewards);
            else
                Pay(title, rewards, parcel == null ? _Parcels.pPosition : parcel.pPosition);
            _Parcels.Refresh();
        }
    }

    /// <summary>Claims all completed levels, one after the other. The child keeps the rewards even if this screen is closed.</summary>
    private void Fetch(
        AchievementTitleInfo title,
        List<AchievementReward> rewards,
        Action<List<AchievementReward>> done
    ) =>
        AchievementManager.RedeemReward(
            AchievementManager.GetFirstAvailableRedeemableAchievementInfoID(title._ID),
            (more, _) =>
            {
                rewards.AddRange(more ?? []);
                mHasFetched |= more != null;
                if (more != null)
                    Fetch(title, rewards, done);
                else if (this != null)
                    done(rewards);
            }
        );

    private void Pay(AchievementTitleInfo title, List<AchievementReward> rewards, Vector3 from)
    {
        _Purse.AddCoins(CoinsOf(rewards), new Vector2(from.X, from.Y));
        Speech.Say(title.pVoice, _CoinsVO);
    }

    private void Greet(AchievementTitleInfo title, List<AchievementReward> rewards)
    {
        // The coins of all levels come out of a single present.
        var coins = CoinsOf(rewards);
        var others = rewards.FindAll(reward => reward.PointTypeID != RewardType.Coins);
        if (coins > 0)
            others.Insert(0, new AchievementReward { PointTypeID = RewardType.Coins, Amount = coins });
        SetPrerequisite(AchievementManager.GetRewardedTrophyItemList(), title._TrophyRewardItemID, [.. others]);
        Refresh();
        Speech.Say(_TrophyVO, title.pVoice);
    }

    private static int CoinsOf(List<AchievementReward> rewards) =>
        rewards.Where(reward => reward.PointTypeID == RewardType.Coins).Sum(reward => reward.Amount ?? 0);
}
