/*
 * Shows _Radius around an actor that has no controller, choosing anew at each Think between a
 * LineRenderer and a Projector. Each is created on first use by its Init method, and drawing with
 * one disables the other. SetColor and SetProximity can be called at any time: they store the
 * value and pass it on to what exists already.
 */
namespace DEZidaz.AI;

/// <summary>Draws a ring around the actor: projected on the ground, or as a line while it flies.</summary>
public class AIBehavior_DrawProximity : AIBehavior
{
    /// <summary>Height of the projector above the actor, in meters.</summary>
    private const float Above = 3;

    public float _Radius;
    public Color _Color = Color.White;
    public float _Width = 1;
    public int _Segments = 20;
    public Material? _Material;
    public SceneObject? _ProximityProjector;

    private LineRenderer? mLineRenderer;
    private Projector? mProjector;

    public override AIBehaviorState Think(AIActor inActor)
    {
        if (inActor.pHasController)
        {
            // Clears away a ring that was drawn before the actor got a controller.
            OnTerminate(inActor);
            return AIBehaviorState.INACTIVE;
        }
        if (_Radius > 0 && inActor.IsFlying())
            DrawLineRenderer(inActor);
        else if (_Radius > 0)
            DrawProjector(inActor);
        return State = AIBehaviorState.ACTIVE;
    }

    public override void OnTerminate(AIActor inActor)
    {
        // The line is destroyed and made anew when needed, while the projector is only disabled
        // and kept for reuse.
        Destroy(mLineRenderer);
        mLineRenderer = null;
        if (mProjector != null)
            mProjector.Enabled = false;
        base.OnTerminate(inActor);
    }

    public void SetColor(Color inColor)
    {
        _Color = inColor;
        if (mLineRenderer != null)
        {
            mLineRenderer.StartColor = inColor;
            mLineRenderer.EndColor = inColor;
        }
        else if (mProjector != null && mProjector.Material.OrNull() is { } material && material.Has("_Color"))
            material.Color = inColor;
    }

    public void SetProximity(float inRadius)
    {
        _Radius = inRadius;
        // Only the projector needs telling: the line's points are computed from _Radius at each
        // draw.
        if (mProjector != null)
            mProjector.Size = inRadius;
    }

    public void InitLineRenderer(AIActor inActor)
    {
        if (mLineRenderer != null)
            return;
        mLineRenderer = inActor.Owner.Add<LineRenderer>();
        // Created once and kept in the field, so later lines use the same material.
        if (_Material == null)
            _Material = new Material(Shader.Find("Particles/Additive")!);
        mLineRenderer.SharedMaterials = [_Material];
        mLineRenderer.StartWidth = _Width;
        mLineRenderer.EndWidth = _Width;
        SetColor(_Color);
    }

    public void InitProjector(AIActor inActor)
    {
        // Without a projector object to copy, nothing is shown on the ground.
        if (mProjector != null || _ProximityProjector == null)
            return;
        mProjector = _ProximityProjector
            .Copy(inActor.Position + Vector3.UnitY * Above, _ProximityProjector.Transform.Rotation, inActor.Owner)
            .GetBelow<Projector>();
        // Called after mProjector is set, since both setters act on that field.
        SetColor(_Color);
        SetProximity(_Radius);
    }

    public void DrawLineRenderer(AIActor inActor)
    {
        InitLineRenderer(inActor);
        if (mProjector != null)
            mProjector.Enabled = false;
        mLineRenderer!.Enabled = true;
        // One point more than segments, as the last repeats the first to close the ring. _Segments
        // must be at least 1.
        var points = new Vector3[_Segments + 1];
        for (var i = 0; i < points.Length; i++)
        {
            // With 20 segments, i = 5 gives a quarter turn, the point (0, 0, _Radius), and i = 20
            // wraps to angle 0.
            var (sin, cos) = MathF.SinCos(i % _Segments * MathF.Tau / _Segments);
            // The circle lies in the actor's own horizontal plane, so it tilts with the actor.
            points[i] = inActor.transform.ToWorld(new Vector3(_Radius * cos, 0, _Radius * sin));
        }
        mLineRenderer.Points = points;
    }

    public void DrawProjector(AIActor inActor)
    {
        InitProjector(inActor);
        if (mLineRenderer != null)
            mLineRenderer.Enabled = false;
        if (mProjector != null)
            mProjector.Enabled = true;
    }
}
