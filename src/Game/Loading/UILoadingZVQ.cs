namespace DEZidaz;

/// <summary>Shows what kind of game is about to begin.</summary>
public class UILoadingZVQ : UILoading
{
    public Image? _LoadScreenCategoryBackground;
    public Sprite? _GenericGameCategoryBackground;
    public List<LoadScreenGameCategoryMap> _LoadScreenGameCategoryMap;

    protected override void Start()
    {
        base.Start();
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
