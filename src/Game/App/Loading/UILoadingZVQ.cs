/*
 * Chooses a background by the activity type of the selected game when the load screen starts, and
 * switches the image on.
 */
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
        if (OrvaloContentManager.pSelectedGame is not { } game) return;
        // The generic picture serves both a category that isn't in the list and an entry without a
        // picture.
        var background = _LoadScreenGameCategoryMap.Find(entry => entry._Category == game.ActivityType)?._Background.OrNull() ?? _GenericGameCategoryBackground;
        if (background == null || _LoadScreenCategoryBackground == null) return;
        _LoadScreenCategoryBackground.Sprite = background;
        _LoadScreenCategoryBackground.Owner.Active = true;
    }
}
