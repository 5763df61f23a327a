namespace ZVQMiniGames.Puzzle;

using DEZidaz.Tween;

/// <summary>The board: a picture with a place for each piece.</summary>
public class UIPuzzle : UI
{
    public UIWidget _ContainerBkg { get; private set; } = null!;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _ContainerBkg = FindWidget("ContainerBkg")!;
    }

    public void ShowPage(Sprite? page)
    {
        _ContainerBkg.pSprite = page;
        _ContainerBkg.pVisible = page != null;
    }

    /// <summary>Something to aim at, from the middle of the picture.</summary>
    public SceneObject MakePlace(Vector2 place)
    {
        var made = new SceneObject("Place", _ContainerBkg.Owner, rect: true);
        made.Rect!.AnchoredPosition = place;
        return made;
    }

    /// <summary>Whether a point of the screen lies on the picture.</summary>
    public bool IsOnPage(Vector3 point)
    {
        var local = _ContainerBkg.Transform.ToLocal(point);
        return _ContainerBkg.pRectTransform!.Rect.Contains(new Vector2(local.X, local.Y));
    }

    /// <summary>The finished picture jumps for joy.</summary>
    public void Cheer() => Tween.ScaleTo(_ContainerBkg.Owner, Vector3.One, new Vector3(1.04f), new TweenParam(.22f, 0, 4, true, EaseType.EaseInOutSine));
}
