namespace DEZidaz;

/// <summary>Opens what waits for the child: coins fly into its purse, a trophy goes to its shelf and greets it.</summary>
public partial class TrophyRoomZVQ
{
    public TrophyParcels _Parcels;
    public UITickets _Purse;

    /// <summary>Says that something waits.</summary>
    public SoundClip? _ParcelsVO;

    /// <summary>Follow the title for which the child gets something.</summary>
    public SoundClip? _CoinsVO;
    public SoundClip? _TrophyVO;

    /// <summary>The title for which the child has come; 0 if for none.</summary>
    private int mWanted;
    private bool mIsOpening;
    private bool mHasFetched;

    /// <summary>Opens the room over the place where the child is, and in it what waits for this title.</summary>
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

    /// <summary>A trophy that was fetched before greets the child, too.</summary>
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

    /// <summary>All that waits for a title comes at once. The next one waits until a new trophy has greeted the child.</summary>
    public void OpenParcel(AchievementTitleInfo title)
    {
        if (mIsOpening || m_TrophyPreview.pIsZoomIn || mClaimedTrophyId != 0 || m_TrophyMenu.pIsGreetingDue)
            return;
        mIsOpening = true;
        var parcel = _Parcels.FindWidget($"{title._ID}");
        // A trophy that is known stands on its shelf as soon as the child has it.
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

    /// <summary>All levels that wait, one after the other. The child owns what has come, whatever happens to this screen.</summary>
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
        // The coins of all its levels come out of one present.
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
