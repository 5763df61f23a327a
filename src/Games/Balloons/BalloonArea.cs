namespace ZVQMiniGames.Recognition.Letters;

/// <summary>
/// Touch area of a balloon: its whole rectangle, so that moving ones are easy to hit, except where another balloon can be seen.
/// </summary>
public class BalloonArea : NonDrawableGraphic
{
    /// <summary>Center and radii of the round part of the picture, without the knot, as shares of its size from the bottom left.</summary>
    private static readonly Vector2 Middle = new(.5f, .55f);
    private static readonly Vector2 Radii = new(.46f, .44f);

    /// <summary>True if another balloon is in front of the middle of this one.</summary>
    public bool pIsCovered =>
        IsOn(Owner.Parent!.Children.SkipWhile(other => other != Owner).Skip(1), Get<UIWidget>()!.GetScreenPosition());

    public override bool Hits(Vector2 screenPoint) => Shows(screenPoint) || !IsOn(Owner.Parent!.Children, screenPoint);

    private static bool IsOn(IEnumerable<SceneObject> balloons, Vector2 screenPoint) =>
        balloons.Any(balloon => balloon.Get<BalloonArea>() is { IsActive: true } area && area.Shows(screenPoint));

    private bool Shows(Vector2 screenPoint)
    {
        var balloon = Get<AnswerWidget>()!;
        if (balloon.pPopped || Canvas is not { } canvas)
            return false;
        var skin = balloon._Background!.Rect;
        UIUtility.ScreenPointToLocalPoint(skin, screenPoint, canvas.Camera, out var local);
        return (((local - skin.Rect.Min) / skin.Rect.Size - Middle) / Radii).Length() < 1;
    }
}
