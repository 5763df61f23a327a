namespace DEZidaz;

public class RectTransformComp : UIComponent
{
    public Vector3 AnchoredPosition;
    public Vector2 AnchorMin;
    public Vector2 AnchorMax;
    public Vector2 SizeDelta;
    public Vector3 Pivot;

    /// <summary>In the world.</summary>
    public Quaternion Rotation;
    public Vector3 Scale;

    public RectTransformComp() { }

    public RectTransformComp(RectTransform rect)
    {
        (Type, AnchoredPosition, AnchorMin, AnchorMax) = (
            RectTransformCompName,
            new Vector3(rect.AnchoredPosition, 0),
            rect.AnchorMin,
            rect.AnchorMax
        );
        (SizeDelta, Pivot, Rotation, Scale) = (
            rect.SizeDelta,
            new Vector3(rect.Pivot, 0),
            rect.Rotation,
            rect.LocalScale
        );
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Rect is not { } rect)
            return;
        (rect.AnchorMax, rect.AnchorMin, rect.SizeDelta, rect.Pivot) = (
            AnchorMax,
            AnchorMin,
            SizeDelta,
            new Vector2(Pivot.X, Pivot.Y)
        );
        rect.AnchoredPosition = new Vector2(AnchoredPosition.X, AnchoredPosition.Y);
        (rect.Rotation, rect.LocalScale) = (Rotation, Scale);
    }
}
