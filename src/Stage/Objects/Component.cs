namespace Zidaz;

using System.Collections;

/// <summary>
/// A part of a scene object. The stage calls its hooks in this order: <see cref="OnCreate"/> once, <see cref="OnEnable"/>
/// whenever it comes to be enabled on an active object, <see cref="Start"/> once before its first tick, then
/// <see cref="Update"/> and <see cref="LateUpdate"/> in every tick, <see cref="OnDisable"/>, and <see cref="OnDestroy"/>
/// at the end. Overriding hooks call the base first. A kind that doesn't override a tick hook is never visited for it.
/// </summary>
public abstract class Component : StageObject
{
    private bool mEnabled = true;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    /// <summary>The name of the object.</summary>
    [NotInScene]
    public override string Name
    {
        get => Owner is null ? GetType().Name : Owner.Name;
        set => Owner.Name = value;
    }

    /// <summary>Its own switch. A disabled component gets no ticks but still hears messages, contacts and calls.</summary>
    public bool Enabled
    {
        get => mEnabled;
        set
        {
            if (mEnabled == value)
                return;
            mEnabled = value;
            if (Created && !IsDestroyed)
                Lifecycle.FollowSwitch(this);
        }
    }

    /// <summary>Enabled, on an active object, and not destroyed.</summary>
    public bool IsActive => mEnabled && !IsDestroyed && Owner is { IsActive: true };

    // Where it stands in its life; kept by Lifecycle.
    internal bool Created;
    internal bool Running;
    internal bool Started;
    internal bool StartQueued;
    internal bool Seen;
    internal long Serial;
    internal Ticker? Ticks;
    internal Ticker? LateTicks;
    internal TypeFacts Facts => mFacts ??= TypeFacts.Of(GetType());
    private TypeFacts? mFacts;

#pragma warning disable format
    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void Start() { }

    protected virtual void Update() { }

    protected virtual void LateUpdate() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The window got or lost the focus.</summary>
    protected virtual void OnFocus(bool focused) { }

    /// <summary>The game is about to rest (window minimised), or goes on.</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>The window is closing: the last chance to save.</summary>
    protected virtual void OnQuit() { }

    /// <summary>The old scene is gone; "to" is the current one and still empty.</summary>
    protected virtual void OnSceneLeft(string from, string to) { }

    protected virtual void OnSceneLoaded(string name, bool added) { }

    /// <summary>The object's renderer came into the view of a camera, or left it.</summary>
    protected virtual void OnSeen(bool seen) { }

    /// <summary>The camera on the same object has drawn its picture, over which something can be laid with <see cref="Camera.Cover"/>.</summary>
    protected virtual void OnCameraDrawn(Camera camera) { }

    protected virtual void OnTriggerEnter(Collider other) { }

    protected virtual void OnTriggerStay(Collider other) { }

    protected virtual void OnTriggerExit(Collider other) { }

    /// <summary>Two solid colliders begin to touch, one of them with a moving body.</summary>
    protected virtual void OnContact(Collider other) { }

    /// <summary>The walker on the same object met something during a move.</summary>
    protected virtual void OnWalkerContact(WalkerContact contact) { }

    /// <summary>A particle that flew to this object has arrived.</summary>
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
#pragma warning restore format

    /// <summary>The first component of a kind on the same object, derived kinds and disabled ones included.</summary>
    public T? Get<T>()
        where T : class => Owner.Get<T>();

    /// <summary>Runs an iterator: at once up to its first wait, then tick by tick until it ends or the object does or is switched off.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>
    /// Calls an operation by its name in a later tick, after some seconds of game time, and again and again if a period is
    /// given. Survives deactivation, ends with the component.
    /// </summary>
    public void CallLater(string operation, float seconds = 0, float period = 0) =>
        DelayedCalls.Add(this, operation, seconds, period);

    /// <summary>Cancels the pending calls of one operation, or all.</summary>
    public void CancelCalls(string? operation = null) => DelayedCalls.Cancel(this, operation);

    private protected override void BeginDestruction(bool atOnce) => Destruction.Begin(this, atOnce);

    /// <summary>The answer of an operation by name that takes nothing and returns a bool; null if the component has none.</summary>
    public bool? Ask(string operation) => Messages.Ask(this, operation);

    /// <summary>Takes over what the original shows beyond its scene-set members.</summary>
    internal virtual void CopiedFrom(Component original) { }

    internal void MarkDestroyed() => IsDestroyed = true;
}
