namespace Zidaz;

/// <summary>A loaded scene: its name and its root objects. Objects that survive scene changes are in a scene of their own.</summary>
public sealed class Scene(string name)
{
    public string Name => name;

    public bool IsKept => ReferenceEquals(this, Stage.Kept);

    internal CopyOnWriteList<SceneObject> Roots { get; } = new();

    internal void Add(SceneObject root)
    {
        root.JoinScene(this);
        Roots.Add(root);
    }
}
