namespace DEZidaz;

/// <summary>The shelves: a place for each trophy, and beside it the stars on the way there. What is won lives there, the rest is only a shadow.</summary>
public class TrophyMenu : UIMenu
{
    private static readonly Color Shadow = new(.35f, .45f, .62f, .3f);

    public event Action<AchievementTitleInfo>? OnTrophyClicked;

    public void LoadTrophies(List<AchievementTitleInfo> titles)
    {
        ClearChildren();
        foreach (var title in titles) Add(title);
    }

    /// <summary>Where a trophy holds a present; null if it has no place here.</summary>
    public SceneObject? FindGiftMarker(int itemID)
    {
        var place = pChildWidgets.Find(widget => widget.pData is AchievementTitleInfo title && title._TrophyRewardItemID == itemID);
        return place == null ? null : place.Owner.FindChild("GiftMarker");
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget.pData is AchievementTitleInfo title) OnTrophyClicked?.Invoke(title);
    }

    private void Add(AchievementTitleInfo title)
    {
        var widget = AddWidget($"Trophy{title._ID}");
        widget.pData = title;
        for (var level = 1; widget.FindWidget($"Star{level}") is { } star; level++) star.pVisible = title.pStars >= level;
        ItemData.Load(title._TrophyRewardItemID, (_, item, _) =>
        {
            if (widget == null || item?.IconName is not { } picture) return;
            new TrophyPicture(picture) { pWidget = widget }.LoadResource();
            var isWon = AchievementManager.GetRewardedTrophyItemList().Contains(title._TrophyRewardItemID);
            widget.pTextureColor = isWon ? Color.White : Shadow;
            if (isWon) StandUp(widget, title);
        }, null);
    }

    /// <summary>What is won stands there itself, in place of its picture.</summary>
    private static void StandUp(UIWidget widget, AchievementTitleInfo title)
    {
        if (widget.Owner.FindChild("Stand") is { } stand) new TrophyItemData(title._TrophyRewardItemID).Place(stand.Transform, _ => widget.pTextureColor = new Color(1, 1, 1, 0));
    }
}
