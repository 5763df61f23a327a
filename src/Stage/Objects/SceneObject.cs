namespace Zidaz;

/// <summary>
/// An object of a scene: a name, a tag, a layer, an own active flag, ordered components and ordered children. What it
/// does is in its components; where it stands, in its <see cref="Transform"/>.
/// </summary>
public sealed class SceneObject : StageObject
{
    private readonly SnapshotList<SceneObject> mChildren = new();
    private readonly SnapshotList<Component> mComponents = new();
    private string mName;
    private bool mActive = true;

    /// <summary>Makes an active object in the current scene, or below a parent.</summary>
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

    /// <summary>An object that doesn't live yet: part of a template or of a scene that is being read.</summary>
    internal static SceneObject Dormant(string name, bool rect) => new(name, rect);

    public override string Name
    {
        get => mName;
        set
        {
            if (mName == value)
                return;
            if (IsLive)
                SceneIndex.Forget(this);
            mName = value;
            if (IsLive)
                SceneIndex.Learn(this);
        }
    }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set => Picture.Change(ref field, value);
    }

    public Transform Transform { get; private set; }

    /// <summary>The transform, if the object stands on a canvas.</summary>
    public RectTransform? Rect => Transform as RectTransform;

    /// <summary>Its own switch; see <see cref="IsActive"/> for what comes of it.</summary>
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

    /// <summary>Active itself and below active parents only.</summary>
    public bool IsActive { get; internal set; }

    /// <summary>False for templates and for what is destroyed.</summary>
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

    /// <summary>The place among the children of its parent, or among the roots.</summary>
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

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    /// <summary>Moves it below another object, or to the roots of the current scene; keeps its place in the world unless told otherwise.</summary>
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
        var place = keepWorld ? Transform.TakeWorldPlace() : default;
        var scene = Scene;
        Detach();
        if (parent is not null)
            Attach(parent, parent.mChildren.Count);
        else if (IsLive)
            (scene is { IsKept: true } ? scene : Stage.Scene).Add(this);
        Transform.ParentChanged();
        if (keepWorld)
            Transform.PutBack(place);
        Stage.TreeChanged();
        if (!IsLive && parent is { IsLive: true })
            Lifecycle.BringToLife(this);
        else if (IsLive)
            Lifecycle.Refresh(this);
    }

    /// <summary>Keeps a root object, with all below it, when the scene changes.</summary>
    public void Keep()
    {
        if (IsDestroyed || Parent is not null || !IsLive || mScene is { IsKept: true })
            return;
        Detach();
        Stage.Kept.Add(this);
    }

    public bool IsBelow(SceneObject other)
    {
        for (var o = this; o is not null; o = o.Parent)
            if (ReferenceEquals(o, other))
                return true;
        return false;
    }

    /// <summary>The object at a path below this one ("Panel/Title"), active or not.</summary>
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

    /// <summary>The first object of a name anywhere below this one, active or not, in the order of the tree.</summary>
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

    /// <summary>The first component of a kind, derived kinds and disabled ones included.</summary>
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

    /// <summary>The first component of a kind on this object or below it; inactive objects only on request.</summary>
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

    /// <summary>All components of a kind on this object and below it, in the order of the tree.</summary>
    public List<T> GetAllBelow<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectBelow(found, inactive);
        return found;
    }

    /// <summary>The nearest component of a kind on this object or above it.</summary>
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

    /// <summary>Adds a component; its creation and enable hooks run before the call returns. What a late reply adds to a destroyed object never lives.</summary>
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
            // A layout may have read places below from the old one meanwhile.
            Transform.ParentChanged();
            return Transform;
        }
        foreach (var needed in TypeFacts.Of(kind).Needs)
            if (needed == typeof(RectTransform) ? Transform is not RectTransform : Get(needed) is null)
                Add(needed);
        var component = (Component)Activator.CreateInstance(kind, nonPublic: true)!;
        Take(component);
        SceneMembers.FillEmpty(component);
        return component;
    }

    /// <summary>Sends a message by name to every component of this object, if it is active; see <see cref="Messages"/>.</summary>
    public void Send(string message, bool required = false) => Messages.Send(this, message, required);

    public void Send(string message, object? argument, bool required = false) =>
        Messages.Send(this, message, argument, required);

    /// <summary>Sends a message to this object and all active ones below it.</summary>
    public void SendBelow(string message, object? argument = null) => Messages.SendBelow(this, message, argument);

    /// <summary>A copy with the original's local place, below a parent or as a root.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Copier.Copy(this, parent, null);

    /// <summary>A copy at a place in the world.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, SceneObject? parent = null) =>
        Copier.Copy(this, parent, (position, rotation));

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

    /// <summary>Carries a component that was made elsewhere, without any hook.</summary>
    internal void Take(Component component)
    {
        component.Owner = this;
        mComponents.Add(component);
        // A root canvas gives its object the place and size of the screen.
        if (component is Canvas)
            Transform.Touch();
    }

    internal void Drop(Component component)
    {
        mComponents.Remove(component);
        if (component is Canvas)
            Transform.Touch();
    }

    internal void Exchange(Transform old, Transform replacement)
    {
        mComponents.Remove(old);
        mComponents.Insert(0, replacement);
    }
}
