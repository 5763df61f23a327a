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

    public ObjectProperties(SceneObject original) =>
        (Name, Position, Scale, Rotation) = (
            original.Name,
            original.Transform.Position,
            original.Transform.LocalScale,
            original.Transform.Rotation
        );

    internal void Place(SceneObject copy)
    {
        copy.Name = Name;
        (copy.Transform.LocalPosition, copy.Transform.LocalScale, copy.Transform.Rotation) = (
            Position,
            Scale,
            Rotation == default ? Quaternion.Identity : Rotation
        );
    }
}
