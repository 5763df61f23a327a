/*
 * Turns granted rewards into the cards that ShowRewards displays. Entries wait in
 * mUnprocessedRewardItemList until RedeemAllRewards passes them to Resolve, and finished cards
 * collect in mProcessedRewardDataList. Two countdowns steer this: mAchievementRedeemItemCount
 * delays the start until the inventory callbacks are in, and mUnresolved delays the end until
 * payouts and loot boxes are answered. EndResolving runs when mUnresolved reaches zero or the
 * timeout fires, and either shows the cards or destroys the screen.
 */
namespace DEZidaz;

using System.Collections;

/// <summary>Resolves rewards into cards: looks up items, opens loot boxes and applies payouts. Then shows all cards, just once.</summary>
public partial class UIRewardDisplay
{
    /// <summary>Categories of items that are shown unopened, even if they are loot boxes.</summary>
    public List<int> m_RedeemExlusionCategorey = [];

    /// <summary>Timeout in seconds, after which the cards resolved so far are shown.</summary>
    public float _Patience = 12;

    private readonly List<AchievementRewardItem> mUnprocessedRewardItemList = [];
    /// <summary>
    /// Inventory additions still awaiting their callback, plus one while AddAchievementRewards
    /// runs.
    /// </summary>
    private int mAchievementRedeemItemCount;
    /// <summary>
    /// Entries not yet settled, plus one while RedeemAllRewards hands them out.
    /// </summary>
    private int mUnresolved;
    private bool mIsResolved;

    /// <summary>Adds the rewards of an achievement or a message, and resolves them once all items are in the inventory.</summary>
    public virtual void AddAchievementRewards(AchievementReward[]? rewards)
    {
        if (rewards == null)
            return;
        // Missing amounts count as 0, and rewards of one kind merge: coins of 50 and 25 become a
        // single entry of 75.
        int Sum(int kind) => rewards.Where(reward => reward.PointTypeID == kind).Sum(reward => reward.Amount ?? 0);
        // Counted once extra, so that items already in the inventory don't start the resolving too early.
        mAchievementRedeemItemCount++;
        foreach (var reward in rewards)
            if (reward.PointTypeID == RewardType.Item)
                AddItem(reward);
        AddCashRewards(Sum(RewardType.Coins), Sum(RewardType.VCash));
        // Gives back the extra count. This must come after the cash entries are queued, as it may
        // start the resolving at once. With two items pending the counter goes from 3 to 2, and
        // the last callback starts it.
        OnItemAdded();
    }

    public void AddLootBoxRewards(int lootBoxID) =>
        mUnprocessedRewardItemList.Add(new AchievementRewardItem(RewardCategory.LOOT_BOX, lootBoxID, "", null));

    public void AddPayoutRewards(string moduleName, int points) =>
        mUnprocessedRewardItemList.Add(new AchievementRewardItem(RewardCategory.PAYOUT, null, moduleName, points));

    public void AddCashRewards(int coins, int cash)
    {
        if (coins != 0)
            mUnprocessedRewardItemList.Add(new AchievementRewardItem(RewardCategory.COINS, null, "", coins));
        if (cash != 0)
            mUnprocessedRewardItemList.Add(new AchievementRewardItem(RewardCategory.VCASH, null, "", cash));
    }

    public void AddItemRewardToUnprocessedList(int itemID, int quantity) =>
        mUnprocessedRewardItemList.Add(new AchievementRewardItem(RewardCategory.ITEM, itemID, "", quantity));

    /// <summary>
    /// Bypasses the queue: the card is finished at once and isn't counted in mUnresolved.
    /// </summary>
    public void AddItemRewardData(UserItemData itemData) => AddCard(RewardCategory.ITEM, 0, itemData);

    /// <summary>Resolves all entries. Call it after the last one has been added.</summary>
    public void RedeemAllRewards()
    {
        UICursorManager.ShowExclusiveLoadingGear(true);
        StartRoutine(LoseNoTime());
        var boxes = new List<UserItemData>();
        // The extra one keeps replies that arrive during this method from ending the resolving
        // early. Coins, a payout and a loot box start at 4: the coins and the final CountResolved
        // leave 2, and the two replies bring it to 0.
        mUnresolved = mUnprocessedRewardItemList.Count + 1;
        foreach (var entry in mUnprocessedRewardItemList)
            Resolve(entry, boxes);
        mUnprocessedRewardItemList.Clear();
        if (boxes.Count > 0)
            CommonInventoryData.pInstance!.RedeemItems(boxes, 1, reply => OnRedeemComplete(reply, boxes.Count));
        CountResolved(1);
    }

    protected virtual void OnRedeemComplete(CommonInventoryResponse? reply, int boxes)
    {
        if (reply is not { Success: true })
            ZVDebug.LogError("Lootbox Purchase failed!!!!!!!!!");
        else
            foreach (var row in reply.CommonInventoryIDs ?? [])
                if (CommonInventoryData.pInstance?.FindItemByUserInventoryID(row.CommonInventoryID) is { } prize)
                    AddItemRewardData(prize);
        // Counts the boxes sent, not the prizes received, and does so after a failure too;
        // otherwise only the timeout would end the wait.
        CountResolved(boxes);
    }

    protected virtual void ApplyPayoutEventHandler(AchievementReward[]? rewards)
    {
        if (rewards != null)
        {
            AchievementManager.AddRewards(rewards, false, true);
            foreach (var reward in rewards)
                AddCard(
                    reward.PointTypeID switch
                    {
                        RewardType.Coins => RewardCategory.COINS,
                        RewardType.VCash => RewardCategory.VCASH,
                        _ => RewardCategory.PAYOUT,
                    },
                    reward.Amount ?? 0,
                    null
                );
        }
        CountResolved(1);
    }

    // The server has granted the item already; it only has to appear in the local inventory.
    private void AddItem(AchievementReward reward)
    {
        // Without an inventory the reward gets no card and isn't counted, so it can't hold up the
        // start.
        if (CommonInventoryData.pInstance is not { } things)
            return;
        if (things.FindItem(reward.ItemID) is { } held)
        {
            AddItemCard(held);
            return;
        }
        // Raised before the call, so that even an immediate callback finds its item counted.
        mAchievementRedeemItemCount++;
        // A missing, zero or negative amount becomes 1.
        var amount = Math.Max(reward.Amount ?? 1, 1);
        things.AddItem(
            reward.ItemID,
            false,
            (added, _) =>
            {
                if (added is { Item: not null })
                {
                    reward.CommonInventoryID = added.UserInventoryID;
                    AddItemCard(added);
                }
                OnItemAdded();
            },
            reward,
            amount
        );
        things.ClearSaveCache(reward.ItemID, amount);
    }

    private void AddItemCard(UserItemData held)
    {
        if (held.Item!.IsPrizeItem())
            AddLootBoxRewards(held.Item.ItemID);
        else
            AddItemRewardData(held);
    }

    private void OnItemAdded()
    {
        if (this != null && --mAchievementRedeemItemCount == 0)
            RedeemAllRewards();
    }

    /// <summary>
    /// Each entry must be counted exactly once: at the end of this method, or by the reply handler
    /// after the early return for payouts and boxes to open.
    /// </summary>
    private void Resolve(AchievementRewardItem entry, List<UserItemData> boxes)
    {
        var held = entry._ItemID is { } id ? CommonInventoryData.pInstance?.FindItem(id) : null;
        switch (entry._Type)
        {
            case RewardCategory.PAYOUT:
                AchievementService.ApplyPayout(
                    entry._ModuleName,
                    entry._Quantity ?? 0,
                    Reply<AchievementReward[]>.Then(ApplyPayoutEventHandler),
                    null
                );
                return;
            case RewardCategory.COINS or RewardCategory.VCASH:
                AddCard(entry._Type, entry._Quantity ?? 0, null);
                break;
            // The held test applies to both categories; an item missing from the inventory matches
            // no case and is counted without a card.
            case RewardCategory.LOOT_BOX or RewardCategory.ITEM when held != null:
                if (held.Item!.IsPrizeItem() && !m_RedeemExlusionCategorey.Exists(held.Item.HasCategory))
                {
                    boxes.Add(held);
                    return;
                }
                AddCard(RewardCategory.ITEM, entry._Quantity ?? 0, held);
                break;
        }
        CountResolved(1);
    }

    private void AddCard(RewardCategory type, int quantity, UserItemData? itemData) =>
        mProcessedRewardDataList.Add(
            new AchievementRewardData(new AchievementRewardItem(type, itemData?.Item?.ItemID, "", quantity), itemData)
        );

    private void CountResolved(int entries)
    {
        if ((mUnresolved -= entries) == 0)
            EndResolving();
    }

    private IEnumerator LoseNoTime()
    {
        yield return Wait.Seconds(_Patience);
        EndResolving();
    }

    private void EndResolving()
    {
        // Both the countdown and the timeout can get here; the flag lets only the first one act.
        if (this == null || mIsResolved)
            return;
        mIsResolved = true;
        UICursorManager.ShowExclusiveLoadingGear(false);
        if (mProcessedRewardDataList.Count > 0)
        {
            ShowRewards();
            return;
        }
        // With no cards ShowAllCards won't run, so completion is reported here.
        pIsComplete = true;
        Destroy(Owner);
    }
}
