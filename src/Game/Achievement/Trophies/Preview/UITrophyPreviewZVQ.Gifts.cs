/*
 * Claims presents and shows what is in them, one prize at a time. A prize comes either from a gift
 * box, whose loot box ClaimGift buys and redeems, or from mRewards, which ShowReward takes entry
 * by entry. Both ways meet in OnPrizeLoaded, which starts the opening; DisplayGift,
 * OnGiftDisplayed, Dismiss and OnGiftClosed must then follow in this order. They share mPrize,
 * mTrophyReward and mGiftContainer, which OnGiftClosed clears before the next reward begins.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Presents in the close-up: how they are claimed, opened and put away.</summary>
public partial class UITrophyPreviewZVQ
{
    /// <summary>Maximum height of a prize, relative to a flat picture. Taller ones are scaled down to stay on the screen.</summary>
    private const float TallestPrize = 1.1f;

    public Template m_GiftContainer;

    /// <summary>Covers the screen while a prize is shown; a tap puts the prize away.</summary>
    public UIWidget m_GiftDisplayBackground;
    public LocaleString m_ResourceFailedText = new("This can't be shown right now.");
    public SceneObject m_GiftOpenConFetti;
    public string m_GiftItemLayerName = "IgnoreGroundRay";
    public string m_ViewInfoName = "Store";

    /// <summary>Template for prizes that are shown as a flat picture.</summary>
    public Template m_2DPreviewAssetPrefab;
    public Sprite m_TicketPicture;
    public Sprite m_GemPicture;
    public List<int> m_Item2DPreviewCategoryList = [];
    public UITickets m_TicketUI;
    public SoundClip? m_DisplayGiftSfx;
    public AudioSequencer m_DisplayGiftVO = new();

    /// <summary>Voice-over for coins that come with a new trophy.</summary>
    public SoundClip? _CoinsVO;

    /// <summary>Voice-over for gems that come with a new trophy.</summary>
    public SoundClip? _GemsVO;

    /// <summary>Voice-over for items.</summary>
    public SoundClip? _ItemVO;
    public Color m_Backdrop = new(.13f, .22f, .5f, .72f);

    /// <summary>
    /// Rewards that are being shown in turn, or null if there are none or the last one is done.
    /// OnGiftClosed uses this to tell a series from a single present.
    /// </summary>
    private AchievementReward[]? mRewards;
    private int mDisplayRewardCounter;
    /// <summary>
    /// Coins that Dismiss adds to the ticket display; 0 for gems and items.
    /// </summary>
    private int mCoinsAdded;
    private SceneObject? mPrize;
    private SceneObject? mGiftContainer;
    private bool mIsDismissable;

    private void OpenGift()
    {
        m_BtnZoomOut.pVisible = false;
        m_OpenGift.pVisible = false;
        ClaimGift();
    }

    /// <summary>
    /// Buys the loot box, marks the day's present as taken, then opens the box: a game that ends in between loses nothing.
    /// </summary>
    private void ClaimGift()
    {
        EnableRotation(false);
        var id = mTrophyReward!.GetRandomGiftID();
        if (CommonInventoryData.pInstance is not { } things)
        {
            Fail();
            return;
        }
        // A loot box that is already owned, for instance because the game ended after the
        // purchase, is opened without buying another.
        if (things.FindItem(id) != null)
        {
            Open();
            return;
        }
        things.AddPurchaseItem(id, 1);
        things.DoPurchase(ItemPurchaseType.GameCurrency, mTrophyReward._StoreID, _ => Open());

        void Open()
        {
            // The purchase callback ignores its result, so a failed purchase shows only here, as a
            // missing box. It then ends in Fail through OnPrizeDrawn.
            if (things.FindItem(id) is not { } box)
            {
                OnPrizeDrawn(null);
                return;
            }
            OnGiftClaimed?.Invoke();
            things.RedeemItem(box, 1, OnPrizeDrawn);
        }
    }

    private void OnPrizeDrawn(CommonInventoryResponse? reply)
    {
        var drawn = reply?.PrizeItems.FirstOrDefault();
        // The reply can arrive after this screen is gone; nothing may be touched then.
        if (this == null)
            return;
        if (drawn == null)
        {
            ZVDebug.LogError("Invalid giftbox ID ");
            Fail();
            return;
        }
        // The reply may already contain the drawn item's data; otherwise it is loaded by its id.
        if (drawn.MysteryPrizeItems.Find(item => item.ItemID == drawn.PrizeItemID) is { } prize)
            Load(prize, Fail);
        else
            ItemData.Load(drawn.PrizeItemID, (_, item, _) => Load(item, Fail), null);
    }

    // Lets the voice-over about the trophy finish first.
    private IEnumerator ShowRewards()
    {
        while (Speech.pIsSpeaking)
            yield return null;
        ShowReward();
    }

    /// <summary>
    /// Coins and gems have no item to load, so they get a picture at once. An item that can't be
    /// loaded is skipped through AchievementRewardCollected instead of Fail, so the rewards after
    /// it still appear.
    /// </summary>
    private void ShowReward()
    {
        var reward = mRewards![mDisplayRewardCounter];
        if (reward.PointTypeID is RewardType.Coins or RewardType.VCash)
        {
            mCoinsAdded = reward.PointTypeID == RewardType.Coins ? reward.Amount ?? 0 : 0;
            OnPrizeLoaded(MakePicture(reward.PointTypeID == RewardType.Coins ? m_TicketPicture : m_GemPicture));
        }
        else
        {
            ItemData.Load(reward.ItemID, (_, item, _) => Load(item, AchievementRewardCollected), null);
        }
    }

    /// <summary>Shows the next reward, or the button that leads back if there is none.</summary>
    private void AchievementRewardCollected()
    {
        if (this == null || mRewards == null)
            return;
        // With two rewards, the counter goes from 0 to 1 and shows the second; at 2 the series
        // ends.
        if (++mDisplayRewardCounter < mRewards.Length)
        {
            ShowReward();
            return;
        }
        mRewards = null;
        m_BtnZoomOut.pVisible = true;
    }

    /// <summary>
    /// Turns an item into a scene object for OnPrizeLoaded, or calls the given action if the item,
    /// its picture or its model is missing.
    /// </summary>
    private void Load(ItemData? item, Action fail)
    {
        if (this == null)
            return;
        // The null check must come first, because item.HasCategory needs an item. An item without
        // a model is shown flat, as are those in the listed categories.
        var isFlat =
            item == null
            || string.IsNullOrEmpty(item.AssetName)
            || m_Item2DPreviewCategoryList.Exists(item.HasCategory);
        if (item == null)
            fail();
        else if (isFlat)
            MessageAsset.Load<Texture>(item.IconName, "Error Loading : ", picture =>
                Take(picture == null ? null : MakePicture(Utilities.ToSprite(picture, new Vector2(.5f, .5f))!))
            );
        else
            MessageAsset.Load<Template>(item.AssetName, "Error Loading : ", model =>
                Take(model == null ? null : model.Copy())
            );

        void Take(SceneObject? prize)
        {
            if (this == null || prize == null)
                fail();
            else
                OnPrizeLoaded(prize);
        }
    }

    private SceneObject MakePicture(Sprite picture)
    {
        var prize = m_2DPreviewAssetPrefab.Copy();
        var shown = prize.GetBelow<SpriteRenderer>()!;
        shown.Sprite = picture;
        // Makes the longer side 1 unit: a picture of 300 by 150 pixels at 100 pixels per unit is 3
        // units wide and gets the scale 1/3.
        shown.Transform.LocalScale = new Vector3(picture.PixelsPerUnit / Math.Max(picture.Size.X, picture.Size.Y));
        return prize;
    }

    // The prize stays hidden until the present is open.
    private void OnPrizeLoaded(SceneObject prize)
    {
        mPrize = prize;
        prize.Active = false;
        // Rewards that come with a trophy have no present yet, so the menu is asked for one. The
        // steps after this also work without it.
        if (mTrophyReward == null)
            mTrophyReward = m_TrophyMenu.AwardGiftBox(mPreviewObject!);
        EnableRotation(false);
        if (mTrophyReward != null)
            mTrophyReward.Open();
        mPreviewObjectAnim!.Play("WithGiftOpen", true);
    }

    private void DisplayGift()
    {
        m_GiftOpenConFetti.Active = true;
        if (m_GiftOpenConFetti.GetBelow<Particles>() is { } confetti)
            confetti.Play();
        mGiftContainer = m_GiftContainer.Copy(mPreviewObject!.FindChild("Body/MainRoot"));
        if (mTrophyReward != null)
            mGiftContainer.Transform.LocalPosition += Vector3.UnitX * mTrophyReward.Transform.LocalPosition.X;
        // The prize's own scale, such as the one from MakePicture, is kept across the change of
        // parent.
        var scale = mPrize!.Transform.LocalScale;
        mPrize.SetParent(mGiftContainer.FindChild("Item"), keepWorld: false);
        mPrize.Transform.LocalPosition = Vector3.Zero;
        mPrize.Transform.LocalScale = scale;
        mPrize.Active = true;
        Utilities.SetLayerRecursively(mPrize, Layers.Number(m_GiftItemLayerName));
        if (mPrize.GetBelow<ObjectInfo>() is { } info)
            info.ApplyViewInfo(m_ViewInfoName);
        // The search for the highest point starts at the limit, so prizes only ever shrink. At a
        // world scale of 2 the limit is 2.2: a prize that reaches 4.4 is halved, while one that
        // reaches 1.5 keeps its size.
        var room = mPrize.Parent!.Transform;
        var limit = TallestPrize * room.WorldScale.Y;
        var height = mPrize
            .GetAllBelow<Renderer>()
            .Aggregate(limit, (most, part) => Math.Max(most, part.WorldBox.Max.Y - room.Position.Y));
        mPrize.Transform.LocalScale *= limit / height;
        // Set before the clip is triggered, since OnGiftDisplayed is what allows the prize to be
        // put away.
        mGiftContainer.Get<ObjectAnimEvent>()!.OnAnimationCallback = OnGiftDisplayed;
        PopoutAnim(false);
        PlaySFX(m_DisplayGiftSfx);
        if (!mIsFirstTimeReward)
            Speech.Say(_ItemVO, m_DisplayGiftVO.GetNextClip());
        else
            Speech.Say(
                mRewards?[mDisplayRewardCounter].PointTypeID switch
                {
                    RewardType.Coins => _CoinsVO,
                    RewardType.VCash => _GemsVO,
                    _ => _ItemVO,
                }
            );
    }

    private void OnGiftDisplayed()
    {
        m_GiftDisplayBackground.pVisible = true;
        mIsDismissable = true;
    }

    private void PopoutAnim(bool reverse) =>
        mGiftContainer!.Get<ZVAnimator>()!.SetTrigger(reverse ? "GiftItemReturn" : "GiftItemPop");

    private void Dismiss()
    {
        // Only the first tap counts.
        if (!mIsDismissable)
            return;
        mIsDismissable = false;
        if (mCoinsAdded != 0 && mPrize != null)
            m_TicketUI.AddCoins(mCoinsAdded, new Vector2(mPrize.Transform.Position.X, mPrize.Transform.Position.Y));
        // Cleared so that a following item, which doesn't set it, adds no coins.
        mCoinsAdded = 0;
        PopoutAnim(true);
        CloseBox();
    }

    private void CloseBox()
    {
        m_GiftOpenConFetti.Active = false;
        m_GiftDisplayBackground.pVisible = false;
        mPreviewObjectAnim!.Play("WithGiftClose", true);
    }

    /// <summary>
    /// Removes the box and the container with the prize in it, then chooses the way on: the next
    /// reward, the button that leads back for a trophy with a name, or straight back to the room if
    /// the name is empty.
    /// </summary>
    private void OnGiftClosed()
    {
        if (mTrophyReward != null)
            Destroy(mTrophyReward.Owner);
        if (mGiftContainer != null)
            Destroy(mGiftContainer);
        // OnPrizeLoaded takes null as the sign that the next reward needs a new box.
        mTrophyReward = null;
        mGiftContainer = null;
        mPrize = null;
        ShowCaption();
        EnableRotation(true);
        OnGiftCollected?.Invoke(!mIsFirstTimeReward);
        if (mRewards != null)
            AchievementRewardCollected();
        else if (mPreviewObject!.Name.Length > 0)
            m_BtnZoomOut.pVisible = true;
        else
            GoBack();
    }

    /// <summary>Returns to the room: after a present from the floor there is no trophy to look at.</summary>
    private void GoBack()
    {
        mIsAnimRunning = true;
        Zoom(false);
    }

    /// <summary>Reports that the present can't be shown. It stays where it is, for another try.</summary>
    private void Fail()
    {
        // Loads and replies can fail after the screen is gone, so this is checked here for all
        // callers.
        if (this == null)
            return;
        GameUtilities.Tell(m_ResourceFailedText.GetLocalizedString());
        mIsAnimRunning = true;
        m_BtnZoomOut.pVisible = true;
        Zoom(false);
    }
}
