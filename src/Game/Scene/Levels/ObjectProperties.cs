/*
 * Carries the placement of one object between a level's data and the scene: the loader reads it
 * from JSON and calls Place on a fresh copy of the template.
 */
namespace DEZidaz;

/// <summary>Object of a level: its template and where it is placed.</summary>
public class ObjectProperties
{
    public string Name = "";
    public Vector3 Position;
    public Vector3 Scale;
    public Quaternion Rotation;

    /// <summary>Address of the template: "folder/archive/asset".</summary>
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
        // A rotation left out of the file has four zero parts, which is no valid rotation. Unlike
        // position and scale, it is set in world space, regardless of the parent's turn.
        copy.Transform.Rotation = Rotation == default ? Quaternion.Identity : Rotation;
    }
}
