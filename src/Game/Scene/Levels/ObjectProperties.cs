namespace DEZidaz;

/// <summary>Something that stands on a playing field.</summary>
public class ObjectProperties
{
    public string Name = "";
    public Vector3 Position;
    public Vector3 Scale;
    public Quaternion Rotation;

    /// <summary>Folder, archive and template.</summary>
    public string BundleLocation = "";

    public ObjectProperties() { }

    public ObjectProperties(SceneObject original)
    {
        Name = original.Name;
        Position = original.Transform.Position;
        Scale = original.Transform.LocalScale;
        Rotation = original.Transform.Rotation;
    }

    internal void Place(SceneObject copy)
    {
        copy.Name = Name;
        copy.Transform.LocalPosition = Position;
        copy.Transform.LocalScale = Scale;
        copy.Transform.Rotation = Rotation == default ? Quaternion.Identity : Rotation;
    }
}
