namespace DEZidaz;

/// <summary>Loads the picture of an item among the rewards.</summary>
public class RewardItemBundleData : BundleItemData
{
    public UIWidget? _TxtRewardWidget;
    public int _Quantity;
    public Action? _OnResourceLoaded;

    public override void OnAllDownloaded()
    {
        if (pWidget != null)
            base.OnAllDownloaded();
        _OnResourceLoaded?.Invoke();
    }
}
