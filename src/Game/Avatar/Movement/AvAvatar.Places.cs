/*
 * Reads and changes where the avatar and its camera are. The properties go through two
 * Whereabouts, while the methods work on the avatar's transform directly and do nothing, or return
 * a neutral value, if there is no avatar. Teleports end in SetPosition, which moves the figure
 * first and then informs it with "OnSetPosition".
 */
namespace DEZidaz.Avatar;

/// <summary>Part of the class that places the child's avatar and teleports it.</summary>
public static partial class AvAvatar
{
    private const int Directions = 24;
    private const float PlaceBesideNPC = 3;

    /// <summary>
    /// Both keep state between calls, so the handler of Stage.Resetting makes them forget it
    /// together with the other fields.
    /// </summary>
    private static readonly Whereabouts FigurePlace = new(isReadOnce: false);
    private static readonly Whereabouts CameraPlace = new(isReadOnce: true);

    public static Vector3 position
    {
        get => FigurePlace.Read(mTransform).Position;
        set => FigurePlace.Write(mTransform, value);
    }

    public static Vector3 forward => FigurePlace.Read(mTransform).Forward;

    public static Vector3 AvatarCamPosition
    {
        get => CameraPlace.Read(pAvatarCamTransform).Position;
        set => CameraPlace.Write(pAvatarCamTransform, value);
    }

    public static Vector3 pAvatarCamForward => CameraPlace.Read(pAvatarCamTransform).Forward;

    /// <summary>
    /// Without an avatar the result is the zero vector, which can't be told from an avatar standing
    /// at the origin.
    /// </summary>
    public static Vector3 GetPosition() => mTransform == null ? default : mTransform.Position;

    public static Quaternion GetRotation() => mTransform == null ? Quaternion.Identity : mTransform.Rotation;

    public static void SetScale(Vector3 inScale)
    {
        if (mTransform != null)
            mTransform.LocalScale = inScale;
    }

    public static void SetPosition(Transform inPlace)
    {
        if (mTransform == null)
            return;
        // Turned before it is moved, so that whoever receives "OnSetPosition" finds the new
        // rotation in place already.
        mTransform.Rotation = inPlace.Rotation;
        SetPosition(inPlace.Position);
    }

    /// <summary>Places the avatar at a point at once, where it stands at rest.</summary>
    public static void SetPosition(Vector3 inPosition)
    {
        if (mTransform == null)
            return;
        mTransform.Position = inPosition;
        Tell("OnSetPosition", inPosition);
    }

    /// <summary>Attaches the avatar to something that carries it. Without a parent, it survives scene changes again.</summary>
    public static void SetParentTransform(Transform? inParent)
    {
        if (mObject == null)
            return;
        mObject.SetParent(inParent == null ? null : inParent.Owner);
        if (inParent == null)
            mObject.Keep();
    }

    /// <summary>Teleports the avatar to a free place in front of a character, facing it. Returns false if there is none.</summary>
    public static bool TeleportToNPC(SceneObject inNPC, bool inUseEffect)
    {
        if (!Utilities.FindPosNextToObject(out var place, inNPC, PlaceBesideNPC))
            return false;
        if (inUseEffect)
            TeleportTo(place);
        else
            SetPosition(place);
        // Must come after the move, since the direction to the character depends on where the
        // avatar stands now.
        if (mTransform != null)
            mTransform.LookAt(inNPC.Transform.Position);
        return true;
    }

    /// <summary>
    /// Returns false only if no object has this name. True means that the target was found, even if
    /// the avatar was near enough to stay where it is.
    /// </summary>
    public static bool TeleportToObject(
        string inName,
        float inRandomOffset = 0,
        bool inDoTeleportFx = false,
        float inIgnoreTeleportOffset = 0
    ) =>
        Stage.Find(inName) is { } found
        && TeleportToObject(found, inRandomOffset, inDoTeleportFx, inIgnoreTeleportOffset);

    public static bool TeleportToObject(
        SceneObject inObject,
        float inRandomOffset = 0,
        bool inDoTeleportFx = false,
        float inIgnoreTeleportOffset = 0
    )
    {
        TeleportTo(
            inObject.Transform.Position,
            inObject.Transform.Forward,
            inRandomOffset,
            false,
            inIgnoreTeleportOffset
        );
        return true;
    }

    public static void TeleportTo(Vector3 inPosition) => TeleportTo(inPosition, default, 0, false, 0);

    /// <summary>Teleports the avatar, unless it is nearer to the position than <paramref name="inIgnoreTeleportOffset"/> already.</summary>
    public static void TeleportTo(
        Vector3 inPosition,
        Vector3 inDirection,
        float inRandomOffset,
        bool inDoTeleportFx,
        float inIgnoreTeleportOffset
    )
    {
        // With an ignored distance of 0 the avatar is moved in any case, as no distance is below
        // 0.
        if (mTransform == null || Vector3.Distance(inPosition, mTransform.Position) < inIgnoreTeleportOffset)
            return;
        if (inRandomOffset > 0)
        {
            // Picks one of 24 directions, 15 degrees apart. A draw of 6 gives a quarter turn, so
            // sin is 1, cos is 0 and the point moves along Z. The offset is the exact distance
            // from the point, not a maximum, and the height stays.
            var (sin, cos) = MathF.SinCos(Chance.Range(0, Directions) * MathF.Tau / Directions);
            inPosition += new Vector3(cos, 0, sin) * inRandomOffset;
        }
        SetPosition(inPosition);
        // The zero vector stands for "no direction": the avatar then keeps facing the way it did.
        if (inDirection != default)
            mTransform.Forward = inDirection;
    }
}
