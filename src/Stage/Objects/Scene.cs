namespace Zidaz;

/// <summary>A loaded scene: its name and root objects. What is kept across scenes stands in one of its own.</summary>
public sealed class Scene(string name, bool added = false)
{
    public string Name => name;

    /// <summary>Loaded on top of the current scene, and gone with the next change.</summary>
    public bool IsAdded => added;

    public bool IsKept => ReferenceEquals(this, Stage.Kept);

    internal SnapshotList<SceneObject> Roots { get; } = new();

    public Snapshot<SceneObject> RootObjects => Roots.Read();

    internal void Add(SceneObject root)
    {
        root.JoinScene(this);
        Roots.Add(root);
    }
}
