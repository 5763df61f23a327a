namespace DEZidaz.Pet;

/// <summary>A camera with a lamp that looks at whatever stands before it, large or small.</summary>
public class PetStudio : Component
{
    public Camera _Camera;
    public int _Size = 512;

    /// <summary>How much air is around it.</summary>
    public float _Room = .74f;

    public Texture? Photograph(SceneObject subject, SceneObject? listener)
    {
        var parts = subject.GetAllBelow<Renderer>().FindAll(part => part.Enabled && part is not Particles);
        if (parts.Count == 0) return null;
        var bounds = parts.Select(part => part.WorldBox).Aggregate((all, next) => all.Including(next));
        if (_Camera.Target == null) _Camera.Target = new CameraTexture(_Size, _Size) { Name = "Picture of " + subject.Name };
        var eye = _Camera.Transform;
        var distance = bounds.Size.Length() / 2 * _Room / MathF.Sin(_Camera.FieldOfView / 2 * Maths.DegreesToRadians);
        eye.Position = bounds.Center - eye.Forward * distance;
        (_Camera.Near, _Camera.Far) = (distance / 10, distance * 3);
        if (listener != null) listener.Send("OnPreTakePicture", _Camera.Owner);
        _Camera.Draw();
        return _Camera.Target.Read();
    }
}
