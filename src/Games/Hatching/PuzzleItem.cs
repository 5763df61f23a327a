namespace ZVQMiniGames.Puzzle.TangramGame;

using DEZidaz.Tween;

/// <summary>Tangram piece. It is dragged with a finger and turned by a tap.</summary>
public class PuzzleItem : UIWidget, IBeginDrag, IDrag, IEndDrag
{
    private const float TurnTime = .18f;
    private const float MoveTime = .35f;

    public ShapeType _ShapeType;
    public SoundClip? _TurnSFX;
    public SoundClip? _PutDownSFX;

    private Vector2 mStartPosition;
    private Vector2 mDragSize;

    /// <summary>Called when a finger picks up the piece.</summary>
    public Action<PuzzleItem>? pOnSelectEvent { get; set; }

    /// <summary>Called when the piece has been dropped or turned.</summary>
    public Action<PuzzleItem>? pOnMouseUpEvent { get; set; }

    /// <summary>Distance from the center to the farthest corner, whatever the rotation.</summary>
    public float pMaxExtents => TangramShape.SizeOf(_ShapeType).Length() / 2;

    /// <summary>Rotation in degrees, counterclockwise. The animation may still be on its way there.</summary>
    public float pAngle { get; private set; }

    /// <summary>Position of the center. The animation may still be on its way there.</summary>
    public Vector2 pPlace { get; private set; }

    public Vector2[] pCorners => TangramShape.Lay(_ShapeType, pPlace, pAngle);

    /// <summary>Puts the piece in its starting place and locks it.</summary>
    public void Initialize(
        Vector2 position,
        Color color,
        Vector2 dragSize,
        Action<PuzzleItem> onSelect,
        Action<PuzzleItem> onMouseUp
    )
    {
        mStartPosition = position;
        pColor = color;
        mDragSize = dragSize;
        pOnSelectEvent = onSelect;
        pOnMouseUpEvent = onMouseUp;
        Reset(0);
        DeActivate();
    }

    public void Activate() => pState = WidgetState.INTERACTIVE;

    public void DeActivate() => pState = WidgetState.NOT_INTERACTIVE;

    /// <summary>Moves the piece back to its starting place.</summary>
    public void Reset(float time = MoveTime) => Lay(mStartPosition, 0, time);

    public override void OnPointerClick(PointerEvent eventData)
    {
        base.OnPointerClick(eventData);
        if (!IsPointerValid(eventData) || !pInteractableInHierarchy || mIsDragging)
            return;
        Effects.Play(_TurnSFX);
        pOnSelectEvent?.Invoke(this);
        Lay(pPlace, (pAngle + 315) % 360, TurnTime);
        pOnMouseUpEvent?.Invoke(this);
    }

    public void OnBeginDrag(PointerEvent eventData)
    {
        if (!IsPointerValid(eventData) || !pInteractableInHierarchy)
            return;
        SetDragging(true);
        pOnSelectEvent?.Invoke(this);
    }

    public void OnDrag(PointerEvent eventData)
    {
        if (!mIsDragging)
            return;
        var finger = pParentWidget!.Transform.ToLocal(
            new Vector3(ScreenToUIPoint(new Vector3(eventData.Position, 0)), 0)
        );
        var reach = mDragSize / 2 - new Vector2(pMaxExtents);
        Lay(Vector2.Clamp(new Vector2(finger.X, finger.Y), -reach, reach), pAngle, 0);
    }

    public void OnEndDrag(PointerEvent eventData)
    {
        if (!mIsDragging)
            return;
        SetDragging(false);
        Effects.Play(_PutDownSFX);
        pOnMouseUpEvent?.Invoke(this);
    }

    public void Lay(Vector2 place, float angle, float time = MoveTime)
    {
        Tween.Stop(Owner);
        var from = pLocalPosition;
        var turn = Transform.LocalEuler.Z;
        pPlace = place;
        pAngle = angle;
        if (time <= 0)
        {
            pLocalPosition = new Vector3(place, 0);
            Transform.LocalEuler = new Vector3(0, 0, angle);
            return;
        }
        Tween.MoveLocalTo(Owner, from, new Vector3(place, 0), new TweenParam(time, EaseType.EaseOutQuad));
        Tween.RotateLocalTo(
            Owner,
            new Vector3(0, 0, turn),
            new Vector3(0, 0, turn + Maths.AngleBetween(turn, angle)),
            new TweenParam(time, EaseType.EaseOutQuad)
        );
    }

    public bool IsOverlapped(IEnumerable<PuzzleItem> pieces) =>
        pieces.Any(other => other != this && TangramShape.Overlap(pCorners, other.pCorners));

    public bool IsInsideOutline(Vector2[] outline) => TangramShape.IsInside(pCorners, outline);
}
