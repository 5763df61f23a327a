namespace ZVQMiniGames;

using System.Collections;

/// <summary>Line from the start of a drag hint to the current position of the guide hand.</summary>
public class Trail : Singleton<Trail>
{
    public SceneObject _AttachToObject;

    public void DrawTrail(Vector3 start, Vector3 end)
    {
        Transform.Position = _AttachToObject.Transform.Position;
        if (start != end)
            StartRoutine(Stretch());
    }

    public void Stop() => StopRoutines();

    private IEnumerator Stretch()
    {
        while (true)
        {
            var way = _AttachToObject.Transform.Position - Transform.Position;
            Owner.Rect!.SetSize(0, Vector3.Distance(Transform.LocalPosition, _AttachToObject.Transform.LocalPosition));
            Transform.Euler = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
            yield return null;
        }
    }
}
