namespace Zidaz;

using System.Runtime.CompilerServices;

/// <summary>Template (prefab): a tree of objects that never runs itself. Code can read its values, and copy the whole tree or parts of it.</summary>
public sealed class Template : Asset
{
    /// <summary>Keeps a template in memory as long as any of its objects is referenced, so that it isn't loaded twice.</summary>
    private static readonly ConditionalWeakTable<SceneObject, Template> Known = [];

    public SceneObject Root
    {
        get;
        internal init
        {
            field = value;
            Known.AddOrUpdate(value, this);
        }
    } = null!;

    protected override void OnDestroy() => DestroyNow(Root);

    /// <summary>Creates a live copy, as a child of the parent or as a root object of the current scene.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Root.Copy(parent);
}
