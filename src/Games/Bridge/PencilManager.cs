/*
 * Copies one pencil per requested length from a template and keeps them in a list whose order
 * decides each one's place on the stack. Picks and drops come in from the drag controller, are
 * narrowed down to pencils, and go out as static events. A subscriber to the drop event decides
 * where the pencil ends up, and calls Return when it has no place there.
 */
namespace ZVQMiniGames.Measurement.BridgeBuilder;

using DEZidaz.Tween;

/// <summary>Creates the pencils, keeps the unused ones on a stack, and raises events when one is picked up or dropped.</summary>
public class PencilManager : Component
{
    private const float ReturnTime = .25f;

    public DragDropController m_DragDropController;
    public Template m_PencilTemplate;
    public SceneObject m_PencilStack;
    public float m_DistanceBetweenPencils = .7f;
    public SoundClip? m_OnPencilPickedSFX;
    public SoundClip? m_OnPencilDroppedSFX;

    /// <summary>Indexed by length in inches, so that equal pencils look alike.</summary>
    public Color[] _Colors;

    /// <summary>Raised with a pencil that was picked up.</summary>
    public static event Action<SceneObject>? OnPencilPicked;

    /// <summary>Raised with a pencil that was dropped, and the object below it, if any.</summary>
    public static event Action<SceneObject, SceneObject?>? OnPencilDropped;

    /// <summary>
    /// Static events outlive the objects of a scene, so a stage reset empties them; otherwise old
    /// handlers would still be called.
    /// </summary>
    static PencilManager() =>
        Stage.Resetting += () =>
        {
            OnPencilPicked = null;
            OnPencilDropped = null;
        };

    public List<Pencil> pPencils { get; } = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        m_DragDropController.pObjectSelectedEvent += OnPicked;
        m_DragDropController.pObjectDroppedEvent += OnDropped;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_DragDropController.pObjectSelectedEvent -= OnPicked;
        m_DragDropController.pObjectDroppedEvent -= OnDropped;
    }

    public void CreatePencil(float pencilMeasure, float pencilWorldLength, string measurementUnit)
    {
        var pencil = m_PencilTemplate.Copy().Get<Pencil>()!;
        pencil.SetLength(pencilWorldLength, pencilMeasure, measurementUnit);
        // The remainder keeps the index in range: with 5 colours, a 7 inch pencil gets entry 2.
        if (_Colors.Length > 0)
            pencil
                .Owner.GetBelow<Renderer>()!
                .Materials[0]
                .Set("_SkinColor", _Colors[(int)pencilMeasure % _Colors.Length]);
        // The origin is the blunt end and the body runs toward negative x, so the box is centred
        // half a length to that side.
        var area = pencil.Owner.Add<BoxCollider>();
        area.Center = new Vector3(-pencilWorldLength / 2, 0, 0);
        area.Size = new Vector3(pencilWorldLength, .5f, 1);
        PhysicsWorld.IgnoreLayers(pencil.Owner.Layer, pencil.Owner.Layer);
        // Must come before the move to the stack, which looks up the index: a pencil not in the
        // list would get -1 and land above the first slot.
        pPencils.Add(pencil);
        RevertPencilToStack(pencil);
    }

    public void RevertPencilToStack(Pencil pencil)
    {
        var place = pencil.Transform;
        pencil.Owner.SetParent(m_PencilStack, keepWorld: false);
        // Slots run downward in list order: at a distance of .7, the third pencil lies at y -1.4.
        place.LocalPosition = new Vector3(0, -m_DistanceBetweenPencils * pPencils.IndexOf(pencil), 0);
        place.LocalScale = Vector3.One;
        place.LocalRotation = Quaternion.Identity;
        pencil.Owner.Active = true;
        pencil.DisablePhysics();
    }

    /// <summary>Sends a pencil back to the stack; it glides there from where it was dropped.</summary>
    public void Return(Pencil pencil)
    {
        // Read first, because the move to the stack overwrites it.
        var from = pencil.Transform.Position;
        RevertPencilToStack(pencil);
        pencil.Owner.GlideFrom(from, ReturnTime);
    }

    public void RevertAll() => pPencils.ForEach(RevertPencilToStack);

    public void Clear()
    {
        foreach (var pencil in pPencils)
            Destroy(pencil.Owner);
        pPencils.Clear();
    }

    private void OnPicked(SceneObject thing)
    {
        if (thing.Get<Pencil>() is not { } pencil)
            return;
        Effects.Play(m_OnPencilPickedSFX);
        pencil.Revert();
        // Ends a glide still under way, which would go on pulling the pencil toward its old goal.
        Tween.Stop(thing);
        thing.Transform.Rotation = Quaternion.Identity;
        thing.Transform.LocalScale = Vector3.One;
        thing.Transform.Position = thing.Transform.Position with { Z = 0 };
        m_DragDropController.UpdateSelectedItem(thing);
        OnPencilPicked?.Invoke(thing);
    }

    private void OnDropped(SceneObject thing, SceneObject? target)
    {
        if (thing.Get<Pencil>() == null)
            return;
        OnPencilDropped?.Invoke(thing, target);
        Effects.Play(m_OnPencilDroppedSFX);
    }
}
