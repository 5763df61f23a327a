namespace DEZidaz;

/// <summary>Loading screen that shows which game is about to start, and its category.</summary>
public class UILoadingZVQ : UILoading
{
    public Image? _LoadScreenCategoryBackground;
    public Sprite? _GenericGameCategoryBackground;
    public List<LoadScreenGameCategoryMap> _LoadScreenGameCategoryMap;

    protected override void Start()
    {
        base.Start();
        if (
            OrvaloContentManager.pSelectedGame?.Name is { } name
            && FindWidget("TxtLoading") is { pText.Length: 0 } words
        )
            words.pText = name;
        if (_LoadScreenCategoryBackground == null)
            return;
        var background = OrvaloContentManager.pSelectedGame is { } game
            ? _LoadScreenGameCategoryMap.Find(entry => entry._Category == game.ActivityType)?._Background.OrNull()
                ?? _GenericGameCategoryBackground
            : null;
        // A screen enables its pictures when it appears. Without a category, this one would cover the other with white.
        _LoadScreenCategoryBackground.Sprite = background;
        _LoadScreenCategoryBackground.Enabled = background != null;
    }
}
