namespace Zidaz;

/// <summary>A tree of objects that never live: code reads its values and copies it, or any part of it.</summary>
public sealed class Template : Asset
{
    public SceneObject Root { get; internal init; } = null!;

    protected override void OnDestroy() => DestroyNow(Root);

    /// <summary>A living copy below a parent, or as a root of the current scene.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Root.Copy(parent);
}
