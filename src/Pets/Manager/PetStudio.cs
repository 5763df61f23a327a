namespace DEZidaz.Pet;

/// <summary>Photo studio: a camera with a light that frames its subject, whatever its size.</summary>
public class PetStudio : Component
{
    /// <summary>Supersampling factor: the picture is rendered larger and scaled down, for smooth edges.</summary>
    private const int Fine = 2;

    public Camera _Camera;
    public int _Size = 512;

    /// <summary>Scale of the camera's distance; larger values leave more margin.</summary>
    public float _Room = .74f;

    public Texture? Photograph(SceneObject subject, SceneObject? listener)
    {
        var parts = subject.GetAllBelow<Renderer>().FindAll(part => part.Enabled && part is not Particles);
        if (parts.Count == 0)
            return null;
        var bounds = parts.Select(part => part.WorldBox).Aggregate((all, next) => all.Including(next));
        if (_Camera.Target == null)
            _Camera.Target = new CameraTexture(_Size * Fine, _Size * Fine) { Name = "Picture of " + subject.Name };
        var eye = _Camera.Transform;
        var distance = bounds.Size.Length() / 2 * _Room / MathF.Sin(_Camera.FieldOfView / 2 * Maths.DegreesToRadians);
        eye.Position = bounds.Center - eye.Forward * distance;
        _Camera.Near = distance / 10;
        _Camera.Far = distance * 3;
        if (listener != null)
            listener.Send("OnPreTakePicture", _Camera.Owner);
        _Camera.Draw();
        return Shrink(_Camera.Target.Read());
    }

    private static Texture Shrink(Texture large)
    {
        var small = new Texture(large.Width / Fine, large.Height / Fine) { Name = large.Name };
        var from = large.Pixels;
        var to = small.Pixels;
        for (var i = 0; i < to.Length; i++)
        {
            var corner = i / small.Width * Fine * large.Width + i % small.Width * Fine;
            // Weighted by alpha, so that transparent pixels don't darken the edges.
            var sum = Vector3.Zero;
            var alpha = 0f;
            for (var part = 0; part < Fine * Fine; part++)
            {
                Color pixel = from[corner + part / Fine * large.Width + part % Fine];
                sum += new Vector3(pixel.R, pixel.G, pixel.B) * pixel.A;
                alpha += pixel.A;
            }
            if (alpha > 0)
                to[i] = new Color(sum.X / alpha, sum.Y / alpha, sum.Z / alpha, alpha / (Fine * Fine));
        }
        small.Apply();
        return small;
    }
}
