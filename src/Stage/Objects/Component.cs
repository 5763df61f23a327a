namespace Zidaz;

using System.Collections;

/// <summary>
/// Base class of all components: behavior attached to a scene object. Lifecycle hooks are called in this order:
/// <see cref="OnCreate"/> once, <see cref="OnEnable"/> each time it becomes enabled on an active object,
/// <see cref="Start"/> once before its first update, then <see cref="Update"/> and <see cref="LateUpdate"/> in every
/// tick, <see cref="OnDisable"/>, and finally <see cref="OnDestroy"/>. Overrides call the base method first. Update
/// hooks that aren't overridden cost nothing.
/// </summary>
public abstract class Component : StageObject
{
    private bool mEnabled = true;

    /// <summary>The object that this component is attached to.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    /// <summary>The name of the object.</summary>
    [NotInScene]
    public override string Name
    {
        get => Owner is null ? GetType().Name : Owner.Name;
        set => Owner.Name = value;
    }

    /// <summary>The component's own switch. A disabled component gets no updates but still receives messages, contacts and calls.</summary>
    public bool Enabled
    {
        get => mEnabled;
        set
        {
            if (mEnabled == value)
                return;
            mEnabled = value;
            if (Created && !IsDestroyed)
                Lifecycle.UpdateEnabled(this);
        }
    }

    /// <summary>True if the component is enabled, its object is active, and it isn't destroyed.</summary>
    public bool IsActive => mEnabled && !IsDestroyed && Owner is { IsActive: true };

    // Lifecycle state, maintained by Lifecycle.
    internal bool Created;
    internal bool Running;
    internal bool Started;
    internal bool StartQueued;
    internal bool Seen;
    internal long Serial;
    internal UpdateList? UpdateList;
    internal UpdateList? LateUpdateList;
    internal ComponentTypeInfo TypeInfo => mTypeInfo ??= ComponentTypeInfo.Of(GetType());
    private ComponentTypeInfo? mTypeInfo;

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void Start() { }

    protected virtual void Update() { }

    protected virtual void LateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>Called when the window gains or loses the focus.</summary>
    protected virtual void OnFocus(bool focused) { }

    /// <summary>Called when the game is paused (window minimized) or resumed.</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>Called when the window is closing. This is the last chance to save.</summary>
    protected virtual void OnQuit() { }

    /// <summary>Called after the old scene has been destroyed. The new one is already current but still empty.</summary>
    protected virtual void OnSceneLeft(string from, string to) { }

    protected virtual void OnSceneLoaded(string name, bool added) { }

    /// <summary>Called when the object's renderer enters or leaves the view of a camera.</summary>
    protected virtual void OnSeen(bool seen) { }

    /// <summary>Called after the camera on this object has rendered. For post-processing with <see cref="Camera.Cover"/>.</summary>
    protected virtual void OnCameraDrawn(Camera camera) { }

    protected virtual void OnTriggerEnter(Collider other) { }

    protected virtual void OnTriggerStay(Collider other) { }

    protected virtual void OnTriggerExit(Collider other) { }

    /// <summary>Called when two solid colliders start to touch, at least one of them with a moving rigid body.</summary>
    protected virtual void OnContact(Collider other) { }

    /// <summary>Called for each collision while the walker (character controller) on this object moves.</summary>
    protected virtual void OnWalkerContact(WalkerContact contact) { }

    /// <summary>Called when a particle that was flying toward this object arrives.</summary>
    protected virtual void OnParticle(Particles source) { }

    protected virtual void OnFlatTriggerEnter(FlatCollider other) { }

    protected virtual void OnFlatTriggerStay(FlatCollider other) { }

    protected virtual void OnFlatTriggerExit(FlatCollider other) { }

    protected virtual void OnFlatContact(FlatCollider other) { }

    internal void CallCreate() => OnCreate();

    internal void CallEnable() => OnEnable();

    internal void CallStart() => Start();

    internal void CallUpdate() => Update();

    internal void CallLateUpdate() => LateUpdate();

    internal void CallDisable() => OnDisable();

    internal void CallDestroy() => OnDestroy();

    internal void CallFocus(bool on) => OnFocus(on);

    internal void CallPause(bool on) => OnPause(on);

    internal void CallQuit() => OnQuit();

    internal void CallSceneLeft(string from, string to) => OnSceneLeft(from, to);

    internal void CallSceneLoaded(string name, bool added) => OnSceneLoaded(name, added);

    internal void CallSeen(bool seen) => OnSeen(seen);

    internal void CallCameraDrawn(Camera camera) => OnCameraDrawn(camera);

    internal void CallParticle(Particles source) => OnParticle(source);

    internal void CallWalkerContact(WalkerContact contact) => OnWalkerContact(contact);

    internal void CallTrigger(ContactPhase phase, Collider other)
    {
        if (phase == ContactPhase.Enter)
            OnTriggerEnter(other);
        else if (phase == ContactPhase.Stay)
            OnTriggerStay(other);
        else if (phase == ContactPhase.Exit)
            OnTriggerExit(other);
        else
            OnContact(other);
    }

    internal void CallTrigger(ContactPhase phase, FlatCollider other)
    {
        if (phase == ContactPhase.Enter)
            OnFlatTriggerEnter(other);
        else if (phase == ContactPhase.Stay)
            OnFlatTriggerStay(other);
        else if (phase == ContactPhase.Exit)
            OnFlatTriggerExit(other);
        else
            OnFlatContact(other);
    }

    /// <summary>Returns the first component of this type on the same object, or null. Includes derived types and disabled components.</summary>
    public T? Get<T>()
        where T : class => Owner.Get<T>();

    /// <summary>Starts a coroutine. Runs up to its first wait immediately, and ends early if the object is deactivated or destroyed.</summary>
    public Routine StartRoutine(IEnumerator steps) => RoutineScheduler.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines() => RoutineScheduler.StopAll(this);

    /// <summary>
    /// Calls a method by name after a delay in seconds of game time (in the next tick at the earliest), and then
    /// repeatedly if a period is given. Continues while the object is inactive, and ends when the component is
    /// destroyed.
    /// </summary>
    public void CallLater(string operation, float seconds = 0, float period = 0) =>
        DelayedCalls.Add(this, operation, seconds, period);

    /// <summary>Cancels the pending delayed calls of one method, or all of them.</summary>
    public void CancelCalls(string? operation = null) => DelayedCalls.Cancel(this, operation);

    private protected override void BeginDestruction(bool atOnce) => Destruction.Begin(this, atOnce);

    /// <summary>Calls a method by name that takes no arguments and returns a bool. Returns null if the component has none.</summary>
    public bool? Ask(string operation) => Messages.Ask(this, operation);

    /// <summary>Called on a copy to take over visible state that isn't covered by its scene members.</summary>
    internal virtual void CopiedFrom(Component original) { }

    internal void MarkDestroyed() => IsDestroyed = true;
}
