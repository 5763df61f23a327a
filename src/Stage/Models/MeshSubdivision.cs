namespace Zidaz;

using System.Numerics;

/// <summary>
/// Level of detail for close-ups by mesh subdivision. Models have few triangles, as many of them are visible at once;
/// one that is near the camera gets more where its outline would look angular. New vertices follow the curvature of the
/// surface, while flat surfaces and sharp edges are preserved.
/// </summary>
internal sealed class MeshSubdivision
{
    /// <summary>Meshes with more triangles aren't subdivided. They are landscapes, of which only a small part is ever near the camera.</summary>
    private const int MaxTriangles = 3000;

    /// <summary>Scale in pixels per meter above which a mesh is subdivided.</summary>
    private const float Near = 120;

    /// <summary>Maximum visible deviation from the curved surface, in pixels.</summary>
    private const float MaxDeviation = 1.2f;

    /// <summary>Number of subdivision steps. Each reduces the deviation from the curved surface to a quarter.</summary>
    private const int Steps = 2;

    /// <summary>Cosine of the angle above which two faces, or two segments of an outline, form a sharp edge.</summary>
    private const float Sharp = .25f;

    /// <summary>Vertices at the same position whose normals differ more than this (as a cosine) mark a hard edge.</summary>
    private const float SameNormal = .95f;

    /// <param name="Other">Its end with the higher position index.</param>
    /// <param name="Next">Next edge at the end with the lower index, or -1.</param>
    /// <param name="First">Corner at which the edge starts in the first triangle that contains it.</param>
    /// <param name="IsRim">True if no second triangle continues the surface smoothly.</param>
    /// <param name="IsFold">True for an edge between two flat faces, which stays straight.</param>
    private record struct Edge(int Other, int Next, int First, bool IsRim, bool IsFold, Vector3 Bend);

    private readonly Mesh mMesh;

    // A "corner" is an index into this array.
    private readonly ushort[] mTriangles;
    private readonly Vector3[] mPositions;

    // Index of the first vertex at the same position, for each vertex. There are several vertices along seams.
    private readonly int[] mPlaces;

    // Linked list of the corners at each position.
    private readonly int[] mFirstCorner;
    private readonly int[] mNextCorner;

    // Normals of the triangles (their length is the area), and the average normal of the smooth surface at each corner.
    private readonly Vector3[] mFaces;
    private readonly Vector3[] mLeans;

    private readonly int[] mFirstEdge;
    private readonly int[] mEdgeOf;
    private readonly List<Edge> mEdges;

    private MeshSubdivision(Mesh mesh)
    {
        mMesh = mesh;
        mTriangles = mesh.Triangles;
        mPositions = mesh.Positions;
        mPlaces = new int[mPositions.Length];
        mFirstCorner = new int[mPositions.Length];
        mFirstEdge = new int[mPositions.Length];
        mNextCorner = new int[mTriangles.Length];
        mLeans = new Vector3[mTriangles.Length];
        mEdgeOf = new int[mTriangles.Length];
        mFaces = new Vector3[mTriangles.Length / 3];
        mEdges = new List<Edge>(mTriangles.Length / 2);
        FindPlaces();
        FindSides();
        FindEdges();
    }

    /// <summary>Returns the mesh at the level of detail for its size on the screen. Renderers that share a mesh share its finest level.</summary>
    /// <param name="size">Size on the screen in pixels.</param>
    public static Mesh Of(Mesh mesh, float size)
    {
        var metre = size / mesh.Box.Size.Length();
        if (metre < Near || !CanBeRound(mesh))
            return mesh;
        if (mesh.CloseUp is not var (round, finest) || finest < metre)
        {
            // Slightly finer than necessary, so that it needn't be recalculated when the camera moves closer.
            finest = metre * 1.25f;
            round = Smooth(mesh, MaxDeviation / finest);
            mesh.CloseUp = (round, finest);
        }
        return round;
    }

    private static bool CanBeRound(Mesh mesh) =>
        mesh.Triangles.Length <= MaxTriangles * 3 && mesh.Normals.Length == mesh.Positions.Length;

    /// <param name="slack">Maximum deviation from the curved surface, in meters.</param>
    public static Mesh Smooth(Mesh mesh, float slack)
    {
        for (var step = 0; step < Steps; step++)
        {
            var shape = new MeshSubdivision(mesh);
            if (!shape.Bend(slack))
                break;
            mesh = shape.Divide();
        }
        return mesh;
    }

    /// <summary>Raises small details such as eyes and buttons as much as the surface below will rise when it is subdivided.</summary>
    public static void LiftDetails(Mesh mesh)
    {
        const float Large = .4f;
        if (!CanBeRound(mesh))
            return;
        var largest = mesh.Box.Size.Length() * Large;
        var shape = new MeshSubdivision(mesh);
        shape.Bend(slack: 0);
        var sizes = shape.FindSizes();
        var lifts = new Vector3[sizes.Length];
        // Largest first, because details can be stacked: a highlight on an eye, which is on a face.
        foreach (
            var i in Enumerable.Range(0, sizes.Length).Where(i => sizes[i] < largest).OrderByDescending(i => sizes[i])
        )
            lifts[i] = shape.Lift(i, sizes, lifts);
        mesh.Positions = [.. mesh.Positions.Zip(lifts, (position, lift) => position + lift)];
    }

    // Size of the connected part that each vertex belongs to.
    private float[] FindSizes()
    {
        var first = Enumerable.Range(0, mPlaces.Length).ToArray();
        for (var i = 0; i < mTriangles.Length; i++)
            first[Top(PlaceOf(i))] = Top(PlaceOf(NextOf(i)));
        var boxes = new Dictionary<int, Bounds>();
        for (var i = 0; i < mPlaces.Length; i++)
            boxes[Top(mPlaces[i])] = boxes.TryGetValue(Top(mPlaces[i]), out var box)
                ? box.Including(mPositions[i])
                : new Bounds(mPositions[i], Vector3.Zero);
        return Array.ConvertAll(mPlaces, place => boxes[Top(place)].Size.Length());

        int Top(int place)
        {
            while (first[place] != place)
                place = first[place] = first[first[place]];
            return place;
        }
    }

    /// <summary>Returns how far the nearest surface of a larger part will rise at a vertex.</summary>
    private Vector3 Lift(int vertex, float[] sizes, Vector3[] lifts)
    {
        const float Reach = .04f;
        var at = mPositions[vertex];
        var nearest = mMesh.Box.Size.Length() * Reach;
        var lift = Vector3.Zero;
        for (var i = 0; i < mTriangles.Length; i += 3)
        {
            if (sizes[mTriangles[i]] <= sizes[vertex])
                continue;
            var a = mPositions[mTriangles[i]];
            var b = mPositions[mTriangles[i + 1]];
            var c = mPositions[mTriangles[i + 2]];
            var face = mFaces[i / 3];
            var distance = MathF.Abs(Vector3.Dot(at - a, face)) / face.Length();
            if (!(distance < nearest))
                continue;
            var shareOfB = Vector3.Dot(Vector3.Cross(at - a, c - a), face) / face.LengthSquared();
            var shareOfC = Vector3.Dot(Vector3.Cross(b - a, at - a), face) / face.LengthSquared();
            var shareOfA = 1 - shareOfB - shareOfC;
            if (shareOfA < 0 || shareOfB < 0 || shareOfC < 0)
                continue;
            nearest = distance;
            lift =
                lifts[mTriangles[i]] * shareOfA
                + lifts[mTriangles[i + 1]] * shareOfB
                + lifts[mTriangles[i + 2]] * shareOfC
                + 4 * shareOfA * shareOfB * mEdges[mEdgeOf[i]].Bend
                + 4 * shareOfB * shareOfC * mEdges[mEdgeOf[i + 1]].Bend
                + 4 * shareOfC * shareOfA * mEdges[mEdgeOf[i + 2]].Bend;
        }
        return lift;
    }

    private void FindPlaces()
    {
        var last = (int)BitOperations.RoundUpToPowerOf2((uint)mPlaces.Length * 2) - 1;
        var known = new int[last + 1];
        for (var i = 0; i < mPlaces.Length; i++)
        {
            var at = mPositions[i].GetHashCode() & last;
            while (known[at] > 0 && mPositions[known[at] - 1] != mPositions[i])
                at = at + 1 & last;
            if (known[at] == 0)
                known[at] = i + 1;
            mPlaces[i] = known[at] - 1;
        }
    }

    private void FindSides()
    {
        Array.Fill(mFirstCorner, -1);
        for (var i = 0; i < mTriangles.Length; i++)
        {
            ref var first = ref mFirstCorner[PlaceOf(i)];
            mNextCorner[i] = first;
            first = i;
        }
        for (var i = 0; i < mFaces.Length; i++)
        {
            var a = mPositions[mTriangles[i * 3]];
            mFaces[i] = Vector3.Cross(mPositions[mTriangles[i * 3 + 1]] - a, mPositions[mTriangles[i * 3 + 2]] - a);
        }
        for (var i = 0; i < mTriangles.Length; i++)
        {
            var sum = Vector3.Zero;
            for (var other = mFirstCorner[PlaceOf(i)]; other >= 0; other = mNextCorner[other])
                if (IsOneSide(i, other))
                    sum += mFaces[other / 3];
            mLeans[i] = sum == Vector3.Zero ? sum : Vector3.Normalize(sum);
        }
    }

    private void FindEdges()
    {
        Array.Fill(mFirstEdge, -1);
        for (var i = 0; i < mTriangles.Length; i++)
        {
            var low = Math.Min(PlaceOf(i), PlaceOf(NextOf(i)));
            var high = Math.Max(PlaceOf(i), PlaceOf(NextOf(i)));
            var known = mFirstEdge[low];
            while (known >= 0 && mEdges[known].Other != high)
                known = mEdges[known].Next;
            mEdgeOf[i] = known;
            if (known < 0)
            {
                mEdgeOf[i] = mEdges.Count;
                mEdges.Add(new Edge(high, mFirstEdge[low], i, true, false, Vector3.Zero));
                mFirstEdge[low] = mEdgeOf[i];
                continue;
            }
            // The second triangle contains the edge in the opposite direction.
            var first = mEdges[known].First;
            var isRim = !IsOneSide(NextOf(first), i) || !IsOneSide(first, NextOf(i));
            mEdges[known] = mEdges[known] with { IsRim = isRim, IsFold = isRim && IsFlat(first) && IsFlat(i) };
        }
    }

    private bool IsFlat(int edge)
    {
        const float Same = .999f;
        var face = Vector3.Normalize(mFaces[edge / 3]);
        return Vector3.Dot(face, mLeans[edge]) > Same && Vector3.Dot(face, mLeans[NextOf(edge)]) > Same;
    }

    private int PlaceOf(int corner) => mPlaces[mTriangles[corner]];

    private static int NextOf(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    // True if two corners at the same position belong to the same smooth surface.
    private bool IsOneSide(int a, int b)
    {
        var face = mFaces[a / 3];
        var other = mFaces[b / 3];
        var turn = Vector3.Dot(face, other);
        return turn > 0
            && turn * turn > Sharp * Sharp * face.LengthSquared() * other.LengthSquared()
            && (
                mTriangles[a] == mTriangles[b]
                || Vector3.Dot(mMesh.Normals[mTriangles[a]], mMesh.Normals[mTriangles[b]]) > SameNormal
            );
    }

    /// <summary>Calculates how far the center of each edge must move to follow the curvature. Returns false if no edge is visibly affected.</summary>
    private bool Bend(float slack)
    {
        var isAny = false;
        for (var i = 0; i < mEdges.Count; i++)
        {
            var edge = mEdges[i];
            if (edge.IsFold)
                continue;
            var bend = edge.IsRim
                ? BendOfRim(PlaceOf(edge.First), PlaceOf(NextOf(edge.First)))
                : BendOfSide(edge.First);
            if (bend.LengthSquared() <= slack * slack)
                continue;
            mEdges[i] = edge with { Bend = bend };
            isAny = true;
        }
        return isAny;
    }

    // On a curved surface, the normals at both ends lean away from each other. A flat one with soft edges stays flat.
    private Vector3 BendOfSide(int corner)
    {
        var next = NextOf(corner);
        var way = mPositions[mTriangles[next]] - mPositions[mTriangles[corner]];
        var lean = -Vector3.Dot(way, mLeans[corner]);
        var other = Vector3.Dot(way, mLeans[next]);
        var normal = mLeans[corner] + mLeans[next];
        var length = normal.Length();
        return lean * other <= 0 || length < 1
            ? Vector3.Zero
            : normal
                * (
                    MathF.MinMagnitude((lean + other) / 2, 2 * MathF.MinMagnitude(lean, other))
                    / (length * (length + 2))
                );
    }

    // An outline must continue smoothly at both ends, or the straight wall between a corner and a roof would be bent, too.
    private Vector3 BendOfRim(int from, int to)
    {
        var bend = BendAt(from, to);
        var other = BendAt(to, from);
        return bend == Vector3.Zero || other == Vector3.Zero ? Vector3.Zero : bend + other;
    }

    /// <summary>Contribution of one end, from the outline segment that continues most smoothly there. Zero at a sharp corner.</summary>
    private Vector3 BendAt(int end, int other)
    {
        var way = mPositions[other] - mPositions[end];
        var length = way.Length();
        way /= length;
        var best = Sharp;
        var bend = Vector3.Zero;
        for (var corner = mFirstCorner[end]; corner >= 0; corner = mNextCorner[corner])
        {
            Try(corner, NextOf(corner));
            Try(NextOf(NextOf(corner)), NextOf(NextOf(corner)));
        }
        return bend / 16;

        void Try(int edge, int far)
        {
            if (PlaceOf(far) == other || !mEdges[mEdgeOf[edge]].IsRim)
                return;
            var before = mPositions[end] - mPositions[PlaceOf(far)];
            var reach = before.Length();
            before /= reach;
            var turn = Vector3.Dot(way, before);
            // Limited by the shorter segment, because a short one, as on a bevelled edge, says little about a long one.
            if (turn > best)
            {
                best = turn;
                bend = (before - way) * Math.Min(length, reach);
            }
        }
    }

    private Mesh Divide()
    {
        var positions = mPositions.ToList();
        var normals = mMesh.Normals.ToList();
        var colors = mMesh.Colors.ToList();
        var pictures = mMesh.TextureCoordinates.ToList();
        var ends = Enumerable.Range(0, positions.Count).Select(i => (First: i, Second: i)).ToList();
        var triangles = new List<ushort>(mTriangles.Length * 2);
        var parts = new List<int>();
        // Linked list of the new vertices on the edges of each vertex. Only edges at seams have more than one.
        var firstMiddle = new int[positions.Count];
        var nextMiddle = new List<int>();
        for (var i = 0; i < mTriangles.Length; i += 3)
        {
            while (parts.Count < mMesh.Parts.Length && mMesh.Parts[parts.Count] <= i)
                parts.Add(triangles.Count);
            Add(mTriangles[i], mTriangles[i + 1], mTriangles[i + 2], MiddleOf(i), MiddleOf(i + 1), MiddleOf(i + 2));
        }
        var divided = new Mesh
        {
            Name = mMesh.Name,
            Positions = [.. positions],
            Normals = [.. normals],
            Colors = [.. colors],
            TextureCoordinates = [.. pictures],
            Triangles = [.. triangles],
            Parts = [.. parts],
            Box = mMesh.Box,
        };
        divided.InheritBones(mMesh, ends);
        return divided;

        // Rotates the order of the vertices until the first edge is divided and the last one isn't, if possible.
        void Add(int a, int b, int c, int ab, int bc, int ca)
        {
            if (ab < 0 && (bc >= 0 || ca >= 0) || ab >= 0 && bc < 0 && ca >= 0)
                Add(b, c, a, bc, ca, ab);
            else if (ab < 0)
                Put(a, b, c);
            else if (bc < 0)
            {
                Put(a, ab, c);
                Put(ab, b, c);
            }
            else if (ca >= 0)
            {
                Put(a, ab, ca);
                Put(ab, b, bc);
                Put(ca, bc, c);
                Put(ab, bc, ca);
            }
            else
            {
                var isShort =
                    Vector3.Distance(positions[ab], positions[c]) < Vector3.Distance(positions[a], positions[bc]);
                Put(ab, b, bc);
                Put(a, ab, isShort ? c : bc);
                Put(isShort ? ab : a, bc, c);
            }
        }

        void Put(int a, int b, int c)
        {
            triangles.Add((ushort)a);
            triangles.Add((ushort)b);
            triangles.Add((ushort)c);
        }

        int MiddleOf(int corner)
        {
            var bend = mEdges[mEdgeOf[corner]].Bend;
            if (bend == Vector3.Zero)
                return -1;
            int a = Math.Min(mTriangles[corner], mTriangles[NextOf(corner)]);
            int b = Math.Max(mTriangles[corner], mTriangles[NextOf(corner)]);
            for (var known = firstMiddle[a]; known > 0; known = nextMiddle[known - firstMiddle.Length])
                if (ends[known].Second == b)
                    return known;
            nextMiddle.Add(firstMiddle[a]);
            firstMiddle[a] = positions.Count;
            ends.Add((a, b));
            positions.Add((positions[a] + positions[b]) / 2 + bend);
            normals.Add(Vector3.Normalize(normals[a] + normals[b]));
            if (colors.Count > 0)
                colors.Add(Mix(colors[a], colors[b]));
            if (pictures.Count > 0)
                pictures.Add((pictures[a] + pictures[b]) / 2);
            return firstMiddle[a];
        }
    }

    // The alpha value is the number of a region, so it isn't interpolated.
    private static Color32 Mix(Color32 a, Color32 b) =>
        new((byte)((a.R + b.R) / 2), (byte)((a.G + b.G) / 2), (byte)((a.B + b.B) / 2), a.A);
}
