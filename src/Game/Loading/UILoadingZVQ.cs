namespace DEZidaz;

/// <summary>Shows which game is about to begin, and of what kind it is.</summary>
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
        // A screen switches its pictures on when it appears: without a kind of game this one would lie white over the other.
        _LoadScreenCategoryBackground.Sprite = background;
        _LoadScreenCategoryBackground.Enabled = background != null;
    }
}
