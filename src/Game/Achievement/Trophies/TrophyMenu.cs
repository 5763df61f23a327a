namespace DEZidaz;

/// <summary>The shelves: a place for each trophy, and beside it the stars on the way there. What isn't won yet is only a shadow.</summary>
public class TrophyMenu : UIMenu
{
    private static readonly Color Shadow = new(.35f, .45f, .62f, .3f);

    public event Action<AchievementTitleInfo>? OnTrophyClicked;

    public void LoadTrophies(List<AchievementTitleInfo> titles)
    {
        ClearChildren();
        foreach (var title in titles) Add(title);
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
            widget.pTextureColor = AchievementManager.GetRewardedTrophyItemList().Contains(title._TrophyRewardItemID) ? Color.White : Shadow;
        }, null);
    }
}
