namespace ZVQMiniGames.Connect.Stars;

/// <summary>
/// Touch area of a star: its whole square, except for points nearer to another star. Where stars are close, the empty corner of one lies
/// over a part of the next that can be seen.
/// </summary>
public class StarArea : NonDrawableGraphic
{
    public override bool Hits(Vector2 screenPoint) =>
        Owner.Parent!.Children.MinBy(star => Vector2.Distance(star.Transform.Position.AsVector2(), screenPoint))
        == Owner;
}
