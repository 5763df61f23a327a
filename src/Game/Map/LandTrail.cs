namespace DEZidaz;

/// <summary>Creates the path of a map from the points that are part of its landscape.</summary>
[Needs(typeof(WaypointPath))]
public class LandTrail : Component
{
    /// <summary>Parent object of the points, in their order.</summary>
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
