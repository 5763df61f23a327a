namespace Zidaz;

using Jitter2.Collision;
using Jitter2.LinearMath;

/// <summary>
/// Collision geometry around a walker, relative to the start of its move. The capsule is treated as a line segment with
/// a wide margin: the line stays clear of all obstacles, which keeps contact normals precise even if the capsule is
/// pressed into something.
/// </summary>
internal sealed class Obstacles
{
    private const int MaxSteps = 12;
    private const float Tolerance = 1e-5f;

    private readonly record struct Piece(ConvexPart Core, Bounds Box, float Radius, Collider Collider);

    private readonly List<Piece> mPieces = [];
    private readonly List<ConvexPart> mParts = [];
    private Vector3 mOrigin;

    /// <summary>Collects the solid colliders in a box, except the walker's own and those that ignore it.</summary>
    public void Gather(Walker walker, Vector3 origin, Bounds box)
    {
        mPieces.Clear();
        mOrigin = origin;
        foreach (var proxy in CollisionWorld.Space.Around(box))
        {
            var collider = (Collider)((ColliderProxy)proxy).Collider;
            if (
                collider.IsTrigger
                || !collider.IsActive
                || !collider.IsNoticed
                || collider.Owner.IsBelow(walker.Owner)
                || CollisionWorld.Space.Ignored.Has(collider, walker)
            )
                continue;
            mParts.Clear();
            collider.AddParts(box, mParts);
            foreach (var part in mParts)
            {
                var core = new ConvexPart(part.Points).TranslatedBy(-origin);
                mPieces.Add(new Piece(core, core.Box, part.Radius, collider));
            }
        }
    }

    /// <summary>Sweep test: finds the first obstacle that a line segment with a margin hits. Of several, the best one to stand on.</summary>
    public bool Sweep(in ConvexPart line, float margin, Vector3 way, out SweepHit touch)
    {
        touch = default;
        var length = way.Length();
        if (length < 1e-7f)
            return false;
        var direction = way / length;
        var box = line.Box;
        box = box.Including(new Bounds(box.Center + way, box.Size));
        var nearest = length;
        foreach (var piece in mPieces)
        {
            var reach = margin + piece.Radius;
            if (!(box with { Size = box.Size + new Vector3(2 * reach) }).Overlaps(piece.Box))
                continue;
            if (
                !Approach(line, piece, reach, direction, nearest + Tolerance, out var to, out var normal, out var point)
            )
                continue;
            var up = FacingUp(piece, point, normal);
            if (touch.Collider is not null && to > nearest - Tolerance && up <= touch.FacingUp)
                continue;
            nearest = Math.Min(to, nearest);
            touch = new SweepHit(piece.Collider, point + normal * piece.Radius + mOrigin, normal, nearest, up);
        }
        return touch.Collider is not null;
    }

    /// <summary>Depenetration: returns how far the line must move so that its margin is free. False if it already is.</summary>
    public bool Depenetrate(in ConvexPart line, float margin, out Vector3 way)
    {
        way = Vector3.Zero;
        var deepest = 1e-4f;
        foreach (var piece in mPieces)
        {
            var reach = margin + piece.Radius;
            var box = line.Box;
            if (!(box with { Size = box.Size + new Vector3(2 * reach) }).Overlaps(piece.Box))
                continue;
            var depth = 0f;
            var normal = Vector3.Zero;
            if (Measure(line, piece, out var distance, out normal, out _))
            {
                depth = reach - distance;
            }
            else if (
                NarrowPhase.Collision(
                    line,
                    piece.Core,
                    JQuaternion.Identity,
                    JVector.Zero,
                    out _,
                    out _,
                    out var into,
                    out var overlap
                )
            )
            {
                depth = reach + Math.Abs(overlap);
                normal = -into.UnsafeAs<Vector3>();
            }
            if (depth <= deepest)
                continue;
            deepest = depth;
            way = normal * depth;
        }
        return way != Vector3.Zero;
    }

    /// <summary>
    /// Conservative advancement: between convex shapes, moving as far as the current approach speed allows never
    /// overshoots, and converges quickly.
    /// </summary>
    private static bool Approach(
        in ConvexPart line,
        in Piece piece,
        float reach,
        Vector3 direction,
        float most,
        out float to,
        out Vector3 normal,
        out Vector3 point
    )
    {
        to = 0;
        for (var i = 0; ; i++)
        {
            // An obstacle that the line already intersects can't stop it.
            if (!Measure(line.TranslatedBy(direction * to), piece, out var distance, out normal, out point))
                return false;
            var speed = -Vector3.Dot(direction, normal);
            if (speed <= 1e-4f)
                return false;
            var gap = distance - reach;
            if (gap < Tolerance || i == MaxSteps)
                return true;
            to += gap / speed;
            if (to > most)
                return false;
        }
    }

    private static bool Measure(
        in ConvexPart line,
        in Piece piece,
        out float distance,
        out Vector3 normal,
        out Vector3 point
    )
    {
        var isApart = NarrowPhase.Distance(
            line,
            piece.Core,
            JQuaternion.Identity,
            JVector.Zero,
            out _,
            out var at,
            out var facing,
            out distance
        );
        normal = -facing.UnsafeAs<Vector3>();
        point = at.UnsafeAs<Vector3>();
        return isApart && distance > 1e-6f;
    }

    /// <summary>Returns how much the surface faces up at a contact point. At the edge of a step, its top counts.</summary>
    private static float FacingUp(in Piece piece, Vector3 point, Vector3 normal)
    {
        var corners = piece.Core.Points;
        if (corners.Length == 3)
        {
            var face = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
            return face.LengthSquared() < 1e-14f
                ? normal.Y
                : face.Y / face.Length() * (Vector3.Dot(face, normal) < 0 ? -1 : 1);
        }
        if (corners.Length != 8)
            return normal.Y;
        var best = normal.Y;
        var middle = (corners[0] + corners[7]) / 2;
        for (var axis = 1; axis < 8; axis *= 2)
        {
            // The normal of a side is perpendicular to the two other edges.
            var side = Vector3.Cross(corners[axis == 1 ? 2 : 1] - corners[0], corners[axis == 4 ? 2 : 4] - corners[0]);
            if (side.LengthSquared() < 1e-14f)
                continue;
            side = Vector3.Normalize(side);
            var half = Math.Abs(Vector3.Dot(corners[0] - middle, side));
            var at = Vector3.Dot(point - middle, side);
            if (Math.Abs(at) > half - 1e-3f)
                best = Math.Max(best, side.Y * MathF.Sign(at));
        }
        return best;
    }
}
