namespace DEZidaz;

/// <summary>Widget that lays out rewards, with one entry for each type and each item.</summary>
public class RewardWidget : UIWidget
{
    /// <summary>Layouts for one entry, for two, and so on.</summary>
    public List<RewardPositionsData> _RewardPositions = [];
    public List<SpriteSizeData> _SpriteSizes = [];
    public bool _ShowItemNames = true;

    protected readonly List<UIWidget> mWidgetsCreated = [];
    protected RewardItemCreated? _OnRewardItemCreated;
    protected SetRewardCallback? _OnSetRewardCallback;
    protected int mNumResourceLoadCalls;
    protected int mAddRewardCallIndex;

    public virtual void SetRewards(
        List<RewardInfoData> rewardData,
        AchievementReward[]? inRewards,
        RewardItemCreated? inRewardItemCreated,
        SetRewardCallback? inSetRewardCallback
    )
    {
        ClearWidgetsCreated();
        _OnRewardItemCreated = inRewardItemCreated;
        _OnSetRewardCallback = inSetRewardCallback;
        AchievementReward[] entries =
        [
            .. from reward in inRewards ?? []
            orderby reward.PointTypeID
            group reward by (reward.PointTypeID, reward.PointTypeID == RewardType.Item ? reward.ItemID : 0) into same
            select new AchievementReward
            {
                PointTypeID = same.Key.PointTypeID,
                ItemID = same.Key.Item2,
                Amount = same.Sum(reward => reward.Amount ?? 0),
            },
        ];
        mNumResourceLoadCalls = 0;
        mAddRewardCallIndex = 0;
        if (entries.Length > 0 && _RewardPositions.Count > 0)
        {
            inSetRewardCallback?.Invoke(SetRewardStatus.LOADING);
            var places = _RewardPositions[Math.Min(entries.Length, _RewardPositions.Count) - 1];
            foreach (var entry in entries)
                AddRewardItem(rewardData, places, entry);
        }
        CheckForRewardComplete();
    }

    public virtual void AddRewardItem(
        List<RewardInfoData> rewardData,
        RewardPositionsData inRewardPositionData,
        AchievementReward achievementReward
    )
    {
        var info = rewardData.Find(candidate => candidate._PointType == achievementReward.PointTypeID);
        if (
            info == null
            || mAddRewardCallIndex >= inRewardPositionData._Positions.Count
            || FindChild(this, "RewardTemplate") is not { } template
        )
            return;
        var entry = template.Duplicate(true);
        entry.Owner.Name = $"RewardWidget{mAddRewardCallIndex}";
        entry.Owner.Rect!.AnchoredPosition = inRewardPositionData._Positions[mAddRewardCallIndex++];
        entry.pVisible = true;
        mWidgetsCreated.Add(entry);
        var words = FindChild(entry, "TxtReward");
        if (words != null)
        {
            words.pVisible = true;
            words.pText =
                $"{achievementReward.Amount} {(achievementReward.Amount == 1 ? info._DescriptionFor1 : info._Description).GetLocalizedString()}";
        }
        var isItem = achievementReward.PointTypeID == RewardType.Item;
        var icon = FindChild(entry, isItem ? "IcoTexture" : "IcoSprite");
        if (icon != null)
        {
            if (_SpriteSizes.Find(size => size._PointType == achievementReward.PointTypeID) is { } size)
                icon.Owner.Rect!.SizeDelta = size._SpriteSize;
            if (!isItem)
                icon.pSprite = info._Sprite;
            icon.pVisible = true;
            if (isItem)
                ShowItem(icon, words, achievementReward);
        }
        _OnRewardItemCreated?.Invoke(entry, achievementReward);
    }

    public virtual void OnLoadItemDataReady(int itemID, ItemData? dataItem, object? inUserData)
    {
        if (this == null || inUserData is not UIWidget { pData: RewardItemBundleData data } icon || icon == null)
            return;
        if (data._TxtRewardWidget != null && dataItem != null)
        {
            var name =
                data._Quantity >= 2 && !string.IsNullOrEmpty(dataItem.ItemNamePlural)
                    ? dataItem.ItemNamePlural
                    : dataItem.ItemName;
            data._TxtRewardWidget.pText = _ShowItemNames ? $"{data._Quantity} {name}" : $"{data._Quantity}";
        }
        if (string.IsNullOrEmpty(dataItem?.IconName))
        {
            OnRewardItemResourceLoaded();
            return;
        }
        data._ItemTextureData.Init(dataItem.IconName);
        data._OnResourceLoaded += OnRewardItemResourceLoaded;
        data.LoadResource();
    }

    public void ClearWidgetsCreated()
    {
        foreach (var widget in mWidgetsCreated)
            if (widget != null)
                Destroy(widget.Owner);
        mWidgetsCreated.Clear();
    }

    public void CheckForRewardComplete()
    {
        if (mNumResourceLoadCalls == 0)
            _OnSetRewardCallback?.Invoke(SetRewardStatus.COMPLETE);
    }

    private static UIWidget? FindChild(UIWidget above, string name) =>
        above.Owner.GetAllBelow<UIWidget>(inactive: true).FirstOrDefault(widget => widget.Name == name);

    private void ShowItem(UIWidget icon, UIWidget? words, AchievementReward reward)
    {
        icon.pData = new RewardItemBundleData
        {
            _TxtRewardWidget = words,
            _Quantity = reward.Amount ?? 0,
            pWidget = icon,
        };
        mNumResourceLoadCalls++;
        ItemData.Load(reward.ItemID, OnLoadItemDataReady, icon);
    }

    private void OnRewardItemResourceLoaded()
    {
        mNumResourceLoadCalls--;
        CheckForRewardComplete();
    }
}
