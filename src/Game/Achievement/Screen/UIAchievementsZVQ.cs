/*
 * Extends the achievements screen with a list chosen by grade, its own music, coins and the trophy
 * room. Start prepares the list and the scene before the base class builds the rows, and OnDestroy
 * puts the scene back. A claim goes from OnClick through Redeem to OnRedeemAchievement, which
 * sends coins to the purse for a star or opens the trophy room for the last level. While a claim
 * or the room is loading, pState is NOT_INTERACTIVE, which also blocks OnExit. The screen is only
 * deactivated while a room it has loaded is open, and comes back when that room closes.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Achievements screen in use: the coins of a star fly into the purse, and a new trophy is shown on its shelf.</summary>
public class UIAchievementsZVQ : UIAchievements
{
    /// <summary>
    /// Seconds between the reply for one star and the claim of the next.
    /// </summary>
    private const float BetweenStars = 1;

    /// <summary>Name of the button in the rows that shows the trophy in its room.</summary>
    public string m_TrophyRoomBtnName = "";

    /// <summary>Name of the button in the rows that claims the coins of a star.</summary>
    public string m_ClaimRewardTicketBtnName = "";
    public UIWidget m_BtnTrophyRoom;
    public string m_TrophyRoomPath = "RS_DATA/pftrophyroom/PfTrophyRoom";
    public List<AchievementTaskGroupZVQ> m_AchievementTaskGroup = [];
    public SoundClip? m_ClaimStarVo;
    public SoundClip? m_ClaimTrophyVo;
    public SoundClip? m_ClaimStarSFX;
    public SoundClip? m_ClaimTrophySFX;
    public SoundClip? m_BackgroundMusic;

    /// <summary>Names of scene objects that are switched off while the screen is open.</summary>
    public List<string> m_DisableObjects = [];
    public UITickets m_TicketUI;

    /// <summary>
    /// Holds only the objects that Start found and switched off, so OnDestroy activates no others.
    /// </summary>
    private readonly List<SceneObject> mDisabledObjects = [];
    /// <summary>
    /// Null if no music was playing when the screen opened; PlayMusic then leaves the current music
    /// alone.
    /// </summary>
    private SoundClip? mPreviousMusic;

    /// <summary>Ignored while a reward is being claimed.</summary>
    public override void OnExit()
    {
        if (pState == WidgetState.NOT_INTERACTIVE)
            return;
        SoundChannel.StopPool(Speech.Pool);
        base.OnExit();
    }

    protected override void Start()
    {
        var grade = (ProductSettings.pInstance as ProductSettingsZVQ)?._Grade;
        if (m_AchievementTaskGroup.Count > 0)
        {
            // Has to be done before base.Start, whose PopulateMenu filters by these ids. If no
            // group matches the grade, the list keeps the ids it already had, and an empty list
            // shows all visible achievements.
            if (m_AchievementTaskGroup.Find(group => group._Grade == grade) is { } own)
                m_AchievementTaskGroupIDs = own._AchievementTaskGroupIDs;
            else
                ZVDebug.LogError($"Cound not found the list of achievement task group IDs for grade {grade}");
        }
        foreach (var name in m_DisableObjects)
        {
            if (Stage.Find(name) is not { } found)
                continue;
            mDisabledObjects.Add(found);
            found.Active = false;
        }
        // Read before the screen's own music starts, or that music would be remembered as the
        // previous one.
        mPreviousMusic = SoundChannel.FindChannel(SoundChannel.MusicPool, "MusicChannel")
            is { pIsPlaying: true } channel
            ? channel.pClip
            : null;
        PlayMusic(m_BackgroundMusic);
        // Comes before base.Start because PopulateMenu skips titles whose _Visible is false.
        AchievementManagerZVQ.FindVisibleTitles();
        base.Start();
    }

    /// <summary>Restores the disabled objects and the music, however the screen ends.</summary>
    protected override void OnDestroy()
    {
        // An object may have been destroyed while the screen was open.
        foreach (var disabled in mDisabledObjects)
            if (disabled != null)
                disabled.Active = true;
        // During a level change the old music isn't started again.
        if (!ResourceManager.pLevelLoading)
            PlayMusic(mPreviousMusic);
        base.OnDestroy();
    }

    /// <summary>
    /// Runs when the screen first opens and again when OnTrophyRoomClosed reactivates it.
    /// </summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (m_TicketUI.m_TxtTotalTickets != null)
            m_TicketUI.ResetPosition();
    }

    /// <summary>
    /// The button to the trophy room appears as soon as one trophy has been earned, which a claim
    /// can change.
    /// </summary>
    protected override void UpdateUIAfterRedeem(AchievementTitleInfo title)
    {
        base.UpdateUIAfterRedeem(title);
        m_BtnTrophyRoom.pVisible = AchievementManager.GetRewardedTrophyItemList().Count > 0;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        // In the lighthouse presents are opened where they stand.
        if (
            (widget.Name == m_ClaimRewardBtnName || widget.Name == m_ClaimRewardTicketBtnName)
            && widget.pData is AchievementTitleInfo waiting
            && Stage.FindFirst<TrophyRoomZVQ>() is { } room
        )
        {
            // Returning here keeps base.OnClick from claiming the reward as well; the room takes
            // over the title.
            OnExit();
            room.OpenParcel(waiting);
            return;
        }
        // The base class handles the back button, the rows, play and the trophy's claim button;
        // only the star and trophy room buttons are left for the code below.
        base.OnClick(widget, eventData);
        if (widget.Name == m_ClaimRewardTicketBtnName && widget.pData is AchievementTitleInfo title)
        {
            SoundChannel.Play(m_ClaimStarSFX, Effects.Pool, false);
            Redeem(title);
        }
        else if (widget == m_BtnTrophyRoom || widget.Name == m_TrophyRoomBtnName)
        {
            OpenTrophyRoom(new TrophyRewardData());
        }
    }

    protected override void OnRedeemAchievement(AchievementReward[] rewards, object? userData)
    {
        // Despite its name, level is the id of an achievement level, not its position: it is
        // compared with the entries of _AchievementInfoIDs. If it isn't an int or no title belongs
        // to it, nothing is shown.
        if (
            userData is not int level
            || AchievementManager.FindAchievementTitleInfo(AchievementManager.FindAchievementTaskGroupID(level))
                is not { } title
        )
            return;
        // The last level stands for the trophy, which is shown in the room together with its
        // rewards instead of as flying coins.
        if (level == title._AchievementInfoIDs[^1])
        {
            SoundChannel.Play(m_ClaimTrophySFX, Effects.Pool, false);
            Speech.Say(m_ClaimTrophyVo, title.pVoice);
            OpenTrophyRoom(new TrophyRewardData(title._TrophyRewardItemID, rewards));
            return;
        }
        // Only coins count, and a missing amount adds nothing: coins of 10 and 5 beside a gem
        // reward fly as 15.
        m_TicketUI.AddCoins(
            rewards.Where(reward => reward.PointTypeID == RewardType.Coins).Sum(reward => reward.Amount ?? 0),
            GetTicketsPosition(title)
        );
        // The next star comes while it's still being said.
        if (!Speech.IsSaying(m_ClaimStarVo))
            Speech.Say(m_ClaimStarVo);
        // Each claimed star starts this routine again through Redeem, so the chain runs until no
        // star is left.
        StartRoutine(FetchNextStar(title));
    }

    /// <summary>Claims the remaining stars automatically; the trophy needs a tap of its own.</summary>
    private IEnumerator FetchNextStar(AchievementTitleInfo title)
    {
        yield return Wait.Seconds(BetweenStars);
        var next = AchievementManager.GetFirstAvailableRedeemableAchievementInfoID(title._ID);
        // An id of 0 ends the chain, and so does the last level. With three levels all waiting,
        // one tap claims the first, the second follows after the pause, and the third stays for
        // its own button. The state is checked because another claim or the loading of the room
        // may have begun during the pause.
        if (next != 0 && next != title._AchievementInfoIDs[^1] && pState == WidgetState.INTERACTIVE)
            Redeem(title);
    }

    /// <summary>
    /// A null clip changes nothing, so whatever is playing goes on.
    /// </summary>
    private static void PlayMusic(SoundClip? music)
    {
        if (music != null && SoundChannel.Play(music, SoundChannel.MusicPool, true) is { } channel)
            channel.pLoop = true;
    }

    private Vector2 GetTicketsPosition(AchievementTitleInfo title)
    {
        // Coins start from zero if the title has no row or the row is of another type.
        var place = mUITaskPreviewWidgetList.Find(row => row.pTitle == title) is TaskPreviewWidgetZVQ row
            ? row.GetTicketsPosition()
            : Vector3.Zero;
        return new Vector2(place.X, place.Y);
    }

    // A child that came here from the trophy room goes back there.
    private void OpenTrophyRoom(TrophyRewardData data)
    {
        // A room that is already in the scene is reused: this screen closes, and the room gets the
        // current trophies and is refreshed.
        if (Stage.FindFirst<TrophyRoomZVQ>() is { } open)
        {
            OnExit();
            open.SetPrerequisite(
                AchievementManager.GetRewardedTrophyItemList(),
                data._DisplayRewardTrophyItemID,
                data._AchievementRewards
            );
            open.Refresh();
            return;
        }
        // Blocks further taps and OnExit until OnTrophyRoomLoaded makes the screen interactive
        // again, whether or not the load succeeded.
        pState = WidgetState.NOT_INTERACTIVE;
        ObjectTemplateLoader.Load(m_TrophyRoomPath, OnTrophyRoomLoaded, true, data);
    }

    private void OnTrophyRoomLoaded(SceneObject? loaded, object? userData)
    {
        // The screen was destroyed during the load, so the room is destroyed too rather than
        // opening with no screen to return to.
        if (this == null)
        {
            if (loaded != null)
                Destroy(loaded);
            return;
        }
        pState = WidgetState.INTERACTIVE;
        if (loaded == null || loaded.GetBelow<TrophyRoomZVQ>() is not { } room)
        {
            ZVDebug.LogError("Error Loading trophy room bundle");
            return;
        }
        var data = (TrophyRewardData)userData!;
        // The exclusive hold is given up before the screen is hidden and taken again in
        // OnTrophyRoomClosed, so the two calls have to stay paired.
        RemoveExclusive();
        Owner.Active = false;
        room.SetPrerequisite(
            AchievementManager.GetRewardedTrophyItemList(),
            data._DisplayRewardTrophyItemID,
            data._AchievementRewards
        );
        // Brings the screen back when the room closes; without it the screen would stay inactive.
        room.OnClose += OnTrophyRoomClosed;
    }

    private void OnTrophyRoomClosed()
    {
        // The screen may have been destroyed while the room was open.
        if (this == null)
            return;
        Owner.Active = true;
        SetExclusive(new Color(0, 0, 0, 0));
        PlayMusic(m_BackgroundMusic);
        // Sets the coins and animation of each trophy again after the rows have been inactive.
        foreach (var row in mUITaskPreviewWidgetList.OfType<TaskPreviewWidgetZVQ>())
            row.UpdateTrophyPreview();
    }
}
