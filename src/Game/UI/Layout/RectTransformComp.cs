/*
 * Copies the placement of a RectTransform into fields that the base class turns into JSON, and
 * writes them back to another object's RectTransform in ApplyTo.
 */
namespace DEZidaz;

/// <summary>Saved values of a UI object's transform.</summary>
public class RectTransformComp : UIComponent
{
    public Vector3 AnchoredPosition;
    public Vector2 AnchorMin;
    public Vector2 AnchorMax;
    public Vector2 SizeDelta;
    public Vector3 Pivot;

    /// <summary>Rotation in world space.</summary>
    public Quaternion Rotation;
    public Vector3 Scale;

    public RectTransformComp() { }

    public RectTransformComp(RectTransform rect)
    {
        // UIComponent.Parse chooses the class to deserialize by this name.
        Type = RectTransformCompName;
        AnchoredPosition = new Vector3(rect.AnchoredPosition, 0);
        AnchorMin = rect.AnchorMin;
        AnchorMax = rect.AnchorMax;
        SizeDelta = rect.SizeDelta;
        Pivot = new Vector3(rect.Pivot, 0);
        Rotation = rect.Rotation;
        Scale = rect.LocalScale;
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Rect is not { } rect)
            return;
        rect.AnchorMax = AnchorMax;
        rect.AnchorMin = AnchorMin;
        rect.SizeDelta = SizeDelta;
        // Z was only filled with 0 on capture and is dropped again.
        rect.Pivot = new Vector2(Pivot.X, Pivot.Y);
        rect.AnchoredPosition = new Vector2(AnchoredPosition.X, AnchoredPosition.Y);
        // A world rotation depends on the parents. UILayout lists an object before its children,
        // so the parents have already been turned here.
        rect.Rotation = Rotation;
        rect.LocalScale = Scale;
    }
}
