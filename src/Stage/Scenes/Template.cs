namespace Zidaz;

using System.Runtime.CompilerServices;

/// <summary>A tree of objects that never live: code reads its values and copies it, or any part of it.</summary>
public sealed class Template : Asset
{
    /// <summary>As long as an object of a template is in use, the template stays, so that it isn't read a second time.</summary>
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

    /// <summary>A living copy below a parent, or as a root of the current scene.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Root.Copy(parent);
}
