/*
 * Resolves a configurable target to a position and rotation at the moment of the query.
 * GetLocation takes the base place from OnGetLocation, which handles local positions and the spot
 * behind the avatar itself and leaves the rest to Find, and then adds _Offset. If nothing can be
 * resolved, the base is the origin without rotation, so _Offset alone serves as a fixed position.
 */
namespace DEZidaz.AI;

using DEZidaz.Pet.Activity;

/// <summary>Target of a behavior: an object, the pet's owner or a fixed position.</summary>
[SceneRecord]
public class AITarget
{
    /// <summary>Meters behind the avatar, for pets without a follow position of their own.</summary>
    private const float Behind = 3;

    public TargetTypes TargetType;
    public Transform? _Target;
    public Vector3 _Offset;
    public bool _ApplyRotationToOffset;

    public AITarget() { }

    public AITarget(Transform inTarget) => _Target = inTarget;

    public AITarget(Vector3 inPosition) => _Offset = inPosition;

    /// <summary>The actor whose owner the target resolves to; must be set before each query.</summary>
    [NotInScene, Living]
    public AIActor? Actor
    {
        get => field.OrNull();
        set;
    }

    public static Vector3 GetLocation(Transform? inTransform, out Quaternion outRotation)
    {
        outRotation = inTransform == null ? Quaternion.Identity : inTransform.Rotation;
        return inTransform == null ? Vector3.Zero : inTransform.Position;
    }

    public Vector3 GetLocation() => GetLocation(out _);

    public Vector3 GetLocation(out Quaternion outRotation)
    {
        var place = OnGetLocation(out outRotation);
        // Rotated, the offset turns with the target: (0, 0, 2) becomes (0, 0, -2) when the target
        // is turned by 180 degrees about Y.
        return place + (_ApplyRotationToOffset ? Vector3.Transform(_Offset, outRotation) : _Offset);
    }

    protected virtual Vector3 OnGetLocation(out Quaternion outRotation)
    {
        if (TargetType == TargetTypes.TARGET_LOCAL_POSITION && _Target != null)
        {
            outRotation = _Target.LocalRotation;
            return _Target.LocalPosition;
        }
        if (
            TargetType == TargetTypes.AVATAR_TARGET
            && Actor != null
            && Actor.GetAvatarTarget() == null
            && Actor.GetAvatar() is { } avatar
            && avatar != null
        )
        {
            outRotation = avatar.Rotation;
            // With the avatar at (10, 0, 5) and Forward (0, 0, 1), this gives (10, 0, 2).
            return avatar.Position - avatar.Forward * Behind;
        }
        return GetLocation(Find(), out outRotation);
    }

    /// <summary>
    /// A case whose guard fails falls through to _Target, so TARGET_PARENT without a parent yields
    /// the target itself. AVATAR with an actor is final: a null avatar leads to the origin, not to
    /// _Target.
    /// </summary>
    private Transform? Find() =>
        TargetType switch
        {
            TargetTypes.AVATAR when Actor != null => Actor.GetAvatar(),
            TargetTypes.AVATAR_TARGET when Actor?.GetAvatarTarget() is { } spot => spot,
            TargetTypes.PET_PLAY_HOME when UiPetPlaySelect.pInstance?.GetHomeObject() is { } home => home.Transform,
            TargetTypes.TARGET_PARENT when _Target != null && _Target.Parent is { } parent => parent,
            _ => _Target,
        };
}
