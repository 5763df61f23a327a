namespace DEZidaz;

/// <summary>Leads a path over the numbered points of a landscape.</summary>
[Needs(typeof(WaypointPath))]
public class LandTrail : Component
{
    /// <summary>The object that holds the points in their order.</summary>
    public SceneObject _Points;

    protected override void OnCreate()
    {
        base.OnCreate();
        Get<WaypointPath>()!.Points =
        [
            .. _Points.Children.Select(point => Transform.ToLocal(point.Transform.Position)),
        ];
    }
}
