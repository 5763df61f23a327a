namespace Zidaz;

/// <summary>
/// Node of the scene graph: has a name, tag, layer and active flag, an ordered list of components and an ordered list
/// of children. Its behavior is in its components, and its position in its <see cref="Transform"/>.
/// </summary>
public sealed class SceneObject : StageObject
{
    private readonly CopyOnWriteList<SceneObject> mChildren = new();
    private readonly CopyOnWriteList<Component> mComponents = new();
    private string mName;
    private bool mActive = true;

    /// <summary>Creates an active object as a root of the current scene, or as a child of a parent.</summary>
    public SceneObject(string name, SceneObject? parent = null, bool rect = false)
        : this(name, rect)
    {
        if (parent != null)
            Attach(parent, parent.mChildren.Count);
        else
            Stage.Scene.Add(this);
        if (parent == null || parent.IsLive)
            Lifecycle.BringToLife(this);
    }

    private SceneObject(string name, bool rect)
    {
        mName = name;
        Transform = rect ? new RectTransform() : new Transform();
        Transform.Owner = this;
        mComponents.Add(Transform);
    }

    /// <summary>Creates an object that isn't live yet, as part of a template or of a scene that is being loaded.</summary>
    internal static SceneObject Dormant(string name, bool rect) => new(name, rect);

    public override string Name
    {
        get => mName;
        set
        {
            if (mName == value)
                return;
            if (IsLive)
                SceneIndex.Remove(this);
            mName = value;
            if (IsLive)
                SceneIndex.Add(this);
        }
    }

    public string Tag { get; set; } = "";

    /// <summary>Layer number from 0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public Transform Transform { get; private set; }

    /// <summary>The transform as a rectangle if the object is on a canvas, or null.</summary>
    public RectTransform? Rect => Transform as RectTransform;

    /// <summary>The object's own switch. It is only really active if all its parents are, too; see <see cref="IsActive"/>.</summary>
    public bool Active
    {
        get => mActive;
        set
        {
            if (mActive == value)
                return;
            mActive = value;
            if (!IsDestroyed)
                Lifecycle.Refresh(this);
        }
    }

    /// <summary>True if the object and all its parents are switched on.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>True while the object is part of a running scene; false for templates and destroyed objects.</summary>
    internal bool IsLive { get; set; }

    public SceneObject? Parent { get; private set; }

    public SceneObject Root => Parent is null ? this : Parent.Root;

    /// <summary>The scene to which it belongs; null in a template.</summary>
    public Scene? Scene => Root.mScene;

    private Scene? mScene;

    public Snapshot<SceneObject> Children => mChildren.Read();

    public int ChildCount => mChildren.Count;

    public SceneObject GetChild(int index) => mChildren[index];

    public Snapshot<Component> Components => mComponents.Read();

    /// <summary>Index among the children of the parent, or among the root objects. Determines the drawing order on a canvas.</summary>
    public int SiblingIndex
    {
        get =>
            Parent is null
                ? mScene is null
                    ? 0
                    : mScene.Roots.IndexOf(this)
                : Parent.mChildren.IndexOf(this);
        set
        {
            var siblings = Parent is null ? mScene?.Roots : Parent.mChildren;
            if (siblings is null || IsDestroyed)
                return;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Transform.ChildrenChanged();
            Stage.TreeChanged();
        }
    }

    /// <summary>Makes the object the last child, which is drawn in front of its siblings.</summary>
    public void MoveToFront() => SiblingIndex = int.MaxValue;

    /// <summary>Moves the object to another parent, or to the root of the scene if null. Keeps its position in the world by default.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld = true)
    {
        if (IsDestroyed || ReferenceEquals(parent, this))
            return;
        if (parent is { IsDestroyed: true })
            return;
        if (ReferenceEquals(parent, Parent) && (parent is not null || mScene is not null))
            return;
        if (parent is not null && parent.IsBelow(this))
            throw new InvalidOperationException($"{parent} stands below {this}.");
        var place = keepWorld ? Transform.GetWorldPose() : default;
        var scene = Scene;
        Detach();
        if (parent is not null)
            Attach(parent, parent.mChildren.Count);
        else if (IsLive)
            (scene is { IsKept: true } ? scene : Stage.Scene).Add(this);
        Transform.ParentChanged();
        if (keepWorld)
            Transform.RestoreWorldPose(place);
        Stage.TreeChanged();
        if (!IsLive && parent is { IsLive: true })
            Lifecycle.BringToLife(this);
        else if (IsLive)
            Lifecycle.Refresh(this);
    }

    /// <summary>Makes a root object and its children survive scene changes.</summary>
    public void Keep()
    {
        if (IsDestroyed || Parent is not null || !IsLive || mScene is { IsKept: true })
            return;
        Detach();
        Stage.Kept.Add(this);
    }

    /// <summary>True if the other object is this one or one of its ancestors.</summary>
    public bool IsBelow(SceneObject other)
    {
        for (var o = this; o is not null; o = o.Parent)
            if (ReferenceEquals(o, other))
                return true;
        return false;
    }

    /// <summary>Returns the object at a path below this one, such as "Panel/Title", or null. Includes inactive objects.</summary>
    public SceneObject? FindChild(string path)
    {
        var (name, rest) = path.IndexOf('/') is >= 0 and var slash ? (path[..slash], path[(slash + 1)..]) : (path, "");
        for (var i = 0; i < mChildren.Count; i++)
        {
            var child = mChildren[i];
            if (child.mName != name)
                continue;
            var found = rest.Length == 0 ? child : child.FindChild(rest);
            if (found is not null)
                return found;
        }
        return null;
    }

    /// <summary>Returns the first object of this name anywhere below this one in tree order, or null. Includes inactive objects.</summary>
    public SceneObject? FindBelow(string name)
    {
        for (var i = 0; i < mChildren.Count; i++)
        {
            if (mChildren[i].mName == name)
                return mChildren[i];
            if (mChildren[i].FindBelow(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Returns the first component of this type, or null. Includes derived types and disabled components.</summary>
    public T? Get<T>()
        where T : class
    {
        for (var i = 0; i < mComponents.Count; i++)
            if (mComponents[i] is T found)
                return found;
        return null;
    }

    public Component? Get(Type kind)
    {
        for (var i = 0; i < mComponents.Count; i++)
            if (kind.IsInstanceOfType(mComponents[i]))
                return mComponents[i];
        return null;
    }

    public List<T> GetAll<T>()
        where T : class
    {
        var found = new List<T>();
        Collect(found);
        return found;
    }

    /// <summary>Returns the first component of this type on this object or its descendants, or null. Skips inactive ones by default.</summary>
    public T? GetBelow<T>(bool inactive = false)
        where T : class
    {
        if (!inactive && !IsActive && IsLive)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (var i = 0; i < mChildren.Count; i++)
            if ((inactive || mChildren[i].mActive) && mChildren[i].GetBelow<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns all components of this type on this object and its descendants, in tree order.</summary>
    public List<T> GetAllBelow<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectBelow(found, inactive);
        return found;
    }

    /// <summary>Returns the nearest component of this type on this object or its ancestors, or null.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var o = this; o is not null; o = o.Parent)
            if (o.Get<T>() is { } found)
                return found;
        return null;
    }

    internal void Collect<T>(List<T> found)
        where T : class
    {
        for (var i = 0; i < mComponents.Count; i++)
            if (mComponents[i] is T one)
                found.Add(one);
    }

    private void CollectBelow<T>(List<T> found, bool inactive)
        where T : class
    {
        if (!inactive && !(IsLive ? IsActive : mActive))
            return;
        Collect(found);
        for (var i = 0; i < mChildren.Count; i++)
            mChildren[i].CollectBelow(found, inactive);
    }

    public T Add<T>()
        where T : Component => (T)Add(typeof(T));

    /// <summary>Adds a component and runs its creation and enable hooks. On a destroyed object, it counts as destroyed, too.</summary>
    public Component Add(Type kind)
    {
        var component = AddDormant(kind);
        if (IsLive)
            Lifecycle.BringToLife(component);
        else if (IsDestroyed)
            component.MarkDestroyed();
        return component;
    }

    internal Component AddDormant(Type kind)
    {
        if (typeof(Transform).IsAssignableFrom(kind))
        {
            if (kind != typeof(RectTransform) || Transform is RectTransform)
                return Transform;
            Transform = Transform.ToRect();
            // A layout may already have read the positions of the children from the old transform.
            Transform.ParentChanged();
            return Transform;
        }
        foreach (var needed in ComponentTypeInfo.Of(kind).Needs)
            if (needed == typeof(RectTransform) ? Transform is not RectTransform : Get(needed) is null)
                Add(needed);
        var component = (Component)Activator.CreateInstance(kind, nonPublic: true)!;
        AttachComponent(component);
        SceneMembers.FillEmpty(component);
        return component;
    }

    /// <summary>Sends a message by name to every component of this object, if it is active; see <see cref="Messages"/>.</summary>
    public void Send(string message, bool required = false) => Messages.Send(this, message, required);

    public void Send(string message, object? argument, bool required = false) =>
        Messages.Send(this, message, argument, required);

    /// <summary>Sends a message to this object and all its active descendants.</summary>
    public void SendBelow(string message, object? argument = null) => Messages.SendBelow(this, message, argument);

    /// <summary>Calls a hook of each component, with an exception barrier for each.</summary>
    /// <param name="hook">Gets the argument, so that it can be a static lambda, which allocates nothing.</param>
    internal void CallHooks<T>(T argument, Action<Component, T> hook)
    {
        foreach (var component in Components)
        {
            if (component.IsDestroyed || !component.Created)
                continue;
            try
            {
                hook(component, argument);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }
    }

    /// <summary>Copies the object with its children. The copy keeps the local position and becomes a child of the parent, or a root object.</summary>
    public SceneObject Copy(SceneObject? parent = null) => ObjectCopier.Copy(this, parent, null);

    /// <summary>Copies the object with its children to a position in the world.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, SceneObject? parent = null) =>
        ObjectCopier.Copy(this, parent, (position, rotation));

    private protected override void BeginDestruction(bool atOnce) => Destruction.Begin(this, atOnce);

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        IsActive = IsLive = false;
    }

    internal void JoinScene(Scene scene) => mScene = scene;

    internal void Attach(SceneObject parent, int index)
    {
        Parent = parent;
        parent.mChildren.Insert(index, this);
        parent.Transform.ChildrenChanged();
    }

    internal void Detach()
    {
        if (Parent is not null)
        {
            Parent.mChildren.Remove(this);
            Parent.Transform.ChildrenChanged();
        }
        else
        {
            mScene?.Roots.Remove(this);
        }
        Parent = null;
        mScene = null;
    }

    /// <summary>Attaches an existing component without running any hooks.</summary>
    internal void AttachComponent(Component component)
    {
        component.Owner = this;
        mComponents.Add(component);
        // A root canvas gives its object the position and size of the screen.
        if (component is Canvas)
            Transform.Invalidate();
    }

    internal void DetachComponent(Component component)
    {
        mComponents.Remove(component);
        if (component is Canvas)
            Transform.Invalidate();
    }

    internal void Exchange(Transform old, Transform replacement)
    {
        mComponents.Remove(old);
        mComponents.Insert(0, replacement);
    }
}
