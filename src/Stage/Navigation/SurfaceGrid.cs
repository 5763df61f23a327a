/*
 * Turns the colliders around a surface into walkable rectangles and the edges between them. The
 * constructor does the whole job: Scan measures a height for each cell, DropTableTops blanks small
 * raised islands, MergeCells gathers the remaining cells into patches, and FindBorders looks for
 * patches that touch. Each stage reads what the earlier ones left in mHeights and mPatchOf, so
 * their order is fixed. Cells are stored row by row, with cell (x, z) at z * mWidth + x.
 * Afterwards the public methods answer queries from these arrays, using ToSquares and ToWorld to
 * convert between world positions and grid squares.
 */
namespace Zidaz;

/// <summary>Builds the navigation mesh of one surface: a height grid of the ground, whose free cells are merged into rectangular patches.</summary>
internal sealed class SurfaceGrid
{
    /// <summary>Rectangle of grid cells. Both ends are inclusive.</summary>
    public readonly record struct Patch(int Left, int Near, int Right, int Far);

    /// <summary>An edge that two patches share.</summary>
    public readonly record struct Border(int A, int B, Vector3 From, Vector3 To);

    /// <summary>Height that agents can step over, and the headroom that they need.</summary>
    private const float Climb = .3f;
    private const float Headroom = .9f;

    /// <summary>
    /// Limits the cells along the longer side. A surface 512 long gets cells of at least 2,
    /// whatever its Grain.
    /// </summary>
    private const int MaxSquares = 256;

    private readonly List<Patch> mPatches = [];
    private readonly List<Border> mBorders = [];
    private readonly int mWidth;
    private readonly int mDepth;
    private readonly float mStep;
    private readonly float mTop;
    private readonly float mBottom;
    /// <summary>
    /// Ground height of each cell in world space; NaN marks a cell that cannot be walked on.
    /// </summary>
    private readonly float[] mHeights;
    /// <summary>
    /// Index into mPatches for each cell, or -1 for a cell in no patch.
    /// </summary>
    private readonly int[] mPatchOf;
    private readonly Quaternion mRotation;
    private readonly Quaternion mBack;
    /// <summary>
    /// World position of the outer corner of cell (0, 0), at the height of the surface's center.
    /// </summary>
    private readonly Vector3 mCorner;

    public SurfaceGrid(NavigationSurface surface)
    {
        var place = surface.Transform;
        var size = surface.Size * Vector3.Abs(place.WorldScale);
        var longest = Math.Max(size.X, size.Z);
        mStep = Math.Max(Math.Max(surface.Grain, .02f), longest / MaxSquares);
        // The division rounds down, so a side of 10.9 with a step of 1 gets 10 cells. The grid is
        // centered, which leaves the remainder uncovered in equal parts at both ends. Even a side
        // of zero gets one cell.
        mWidth = Math.Max((int)(size.X / mStep), 1);
        mDepth = Math.Max((int)(size.Z / mStep), 1);
        // Only the heading of the object counts; its tilt is dropped, so the grid stays level and
        // heights can be measured straight down.
        var forward = place.Forward with { Y = 0 };
        mRotation = Maths.Look(forward);
        mBack = Quaternion.Conjugate(mRotation);
        var center = place.ToWorld(surface.Center);
        mTop = center.Y + size.Y / 2;
        mBottom = center.Y - size.Y / 2;
        mCorner = center - Vector3.Transform(new Vector3(mWidth, 0, mDepth) * mStep / 2, mRotation);
        mHeights = new float[mWidth * mDepth];
        mPatchOf = new int[mHeights.Length];
        // Zero is a valid patch index, so the cells must be marked as unassigned before MergeCells
        // asks IsFree.
        Array.Fill(mPatchOf, -1);

        Scan(surface, center, size);
        DropTableTops();
        MergeCells();
        FindBorders();
    }

    /// <summary>
    /// The position in this list is the patch number that Find returns and that A and B of a border
    /// refer to.
    /// </summary>
    public IReadOnlyList<Patch> Patches => mPatches;

    public IReadOnlyList<Border> Borders => mBorders;

    /// <summary>Returns the patch below a position, or -1 if there is none or it is far above or below.</summary>
    public int Find(Vector3 position)
    {
        var at = ToSquares(position);
        // Rounds down rather than towards zero; a plain cast would turn -.3 into cell 0 and accept
        // positions just outside the grid.
        var x = (int)MathF.Floor(at.X);
        var z = (int)MathF.Floor(at.Y);
        if (x < 0 || z < 0 || x >= mWidth || z >= mDepth)
            return -1;
        var patch = mPatchOf[z * mWidth + x];
        return patch >= 0 && MathF.Abs(HeightAt(position) - position.Y) < 1 ? patch : -1;
    }

    /// <summary>Returns the nearest point on the ground of a patch.</summary>
    public Vector3 Nearest(int patch, Vector3 position)
    {
        var at = ToSquares(position);
        var p = mPatches[patch];
        // Slightly inside, so that the point is found in the same patch again.
        const float Hair = .001f;
        // Right and Far are inclusive, so the patch ends one square after them. With Right = 4, a
        // position at 7 becomes 4.999, which still falls into cell 4.
        return ToWorld(
            new Vector2(
                Math.Clamp(at.X, p.Left + Hair, p.Right + 1 - Hair),
                Math.Clamp(at.Y, p.Near + Hair, p.Far + 1 - Hair)
            )
        );
    }

    public Vector3 MiddleOf(int patch)
    {
        var p = mPatches[patch];
        // Adds 1 because the last cell is inclusive: cells 2 to 4 cover the squares from 2 to 5,
        // and (2 + 4 + 1) / 2 gives 3.5.
        return ToWorld(new Vector2(p.Left + p.Right + 1, p.Near + p.Far + 1) / 2);
    }

    /// <summary>Interpolates the ground height between the centers of the surrounding cells.</summary>
    public float HeightAt(Vector3 position)
    {
        // Heights belong to cell centers, hence the shift by half a cell. A position at 3.2
        // becomes 2.7, which lies between the centers of cells 2 and 3 with a weight of .7 for
        // cell 3.
        var at = ToSquares(position) - new Vector2(.5f);
        var x = (int)MathF.Floor(at.X);
        var z = (int)MathF.Floor(at.Y);
        // The height of the nearest usable cell stands in for neighbors that are blocked, outside
        // the grid or too far above or below, so heights are not blended across a ledge.
        var own = FirstHeight(x, z, at.X - x > .5f ? 1 : 0, at.Y - z > .5f ? 1 : 0);
        if (float.IsNaN(own))
            return position.Y;
        var near = Between(Height(x, z, own), Height(x + 1, z, own), at.X - x);
        var far = Between(Height(x, z + 1, own), Height(x + 1, z + 1, own), at.X - x);
        return Between(near, far, at.Y - z);
    }

    /// <summary>Returns the height of the nearest free one of four cells. Some are blocked at the edge of a patch.</summary>
    private float FirstHeight(int x, int z, int right, int far)
    {
        // Bit 0 of i switches the column and bit 1 the row, so the nearest cell comes first and
        // the diagonally opposite one last.
        for (var i = 0; i < 4; i++)
        {
            var column = x + ((i & 1) == 0 ? right : 1 - right);
            var row = z + ((i & 2) == 0 ? far : 1 - far);
            if (column < 0 || row < 0 || column >= mWidth || row >= mDepth)
                continue;
            if (mHeights[row * mWidth + column] is var height && !float.IsNaN(height))
                return height;
        }
        return float.NaN;
    }

    private static float Between(float a, float b, float part) => a + (b - a) * part;

    /// <summary>Returns the height of a cell if it is connected to the same ground, or else the given value.</summary>
    private float Height(int x, int z, float otherwise)
    {
        if (x < 0 || z < 0 || x >= mWidth || z >= mDepth)
            return otherwise;
        var height = mHeights[z * mWidth + x];
        return float.IsNaN(height) || MathF.Abs(height - otherwise) > StepTolerance ? otherwise : height;
    }

    /// <summary>
    /// Largest height difference between neighboring cells that still counts as connected ground.
    /// Cells wider than Climb may differ by their own width, so a slope of 45 degrees along the
    /// grid stays connected on a coarse grid too.
    /// </summary>
    private float StepTolerance => Math.Max(Climb, mStep);

    /// <summary>
    /// Converts a world position to grid units, where 1 is the side of a cell. The Y of the result
    /// is the depth along the grid; the height is lost.
    /// </summary>
    private Vector2 ToSquares(Vector3 position)
    {
        var local = Vector3.Transform(position - mCorner, mBack) / mStep;
        return new Vector2(local.X, local.Z);
    }

    /// <summary>
    /// Reverses ToSquares and takes the height from the ground. Where HeightAt finds no usable
    /// cell, the point stays at the height of mCorner.
    /// </summary>
    private Vector3 ToWorld(Vector2 squares)
    {
        var position = mCorner + Vector3.Transform(new Vector3(squares.X, 0, squares.Y) * mStep, mRotation);
        return position with { Y = HeightAt(position) };
    }

    private void Scan(NavigationSurface surface, Vector3 center, Vector3 size)
    {
        // The search box is larger than the surface by the clearance on every side, because a
        // collider just outside can still block cells at the edge.
        var around = new Bounds(Vector3.Zero, size + new Vector3(2 * surface.Clearance)).Transformed(
            Matrix4x4.CreateFromQuaternion(mRotation)
        );
        var solid = new List<(Collider Collider, Bounds Box)>();
        foreach (var proxy in CollisionWorld.Space.Around(around with { Center = center }))
        {
            var collider = (Collider)((ColliderProxy)proxy).Collider;
            if (collider.IsTrigger || collider is Walker || !CollisionWorld.Counts(collider, surface.Layers))
                continue;
            // Colliders below a body that is not kinematic or below an agent are left out, so they
            // neither form ground nor cut holes into it.
            if (
                collider.Owner.GetAbove<Body>() is { IsKinematic: false }
                || collider.Owner.GetAbove<NavigationAgent>() is not null
            )
                continue;
            solid.Add((collider, collider.WorldBox));
        }
        // The tested area reaches beyond the cell by the clearance. With a step of .5 and a
        // clearance of .4, it extends .65 from the center to each side.
        var half = new Vector3(mStep / 2 + surface.Clearance, 0, mStep / 2 + surface.Clearance);
        for (var i = 0; i < mHeights.Length; i++)
        {
            // The center of the cell: with a width of 10, cell 23 is in column 3 and row 2, so its
            // center is at (3.5, 2.5) squares.
            var middle =
                mCorner + Vector3.Transform(new Vector3(i % mWidth + .5f, 0, i / mWidth + .5f) * mStep, mRotation);
            // If there are no colliders, the ground is a plane at the height of the object.
            var ground = solid.Count == 0 ? surface.Transform.Position.Y : GroundAt(middle, solid);
            mHeights[i] =
                float.IsNaN(ground) || IsBlocked(middle with { Y = ground }, half, solid) ? float.NaN : ground;
        }
    }

    /// <summary>
    /// Casts a ray down from the top of the surface and returns the highest hit that is not below
    /// its bottom, or NaN if there is none.
    /// </summary>
    private float GroundAt(Vector3 middle, List<(Collider Collider, Bounds Box)> solid)
    {
        var top = middle with { Y = mTop };
        var ground = float.NaN;
        foreach (var (collider, box) in solid)
        {
            if (
                MathF.Abs(middle.X - box.Center.X) > box.Size.X / 2
                || MathF.Abs(middle.Z - box.Center.Z) > box.Size.Z / 2
            )
                continue;
            // The negated comparison is also true while ground is NaN, so the first hit is
            // accepted; height > ground would reject it.
            if (
                collider.IntersectsRay(top, -Vector3.UnitY, out var distance, out _)
                && mTop - distance is var height
                && height >= mBottom
                && !(height <= ground)
            )
                ground = height;
        }
        return ground;
    }

    /// <summary>
    /// Tests a column that starts at Climb above the ground and ends at Headroom. Lower obstacles
    /// can be stepped over, and the ground itself does not block its own cell unless it rises into
    /// the column.
    /// </summary>
    private bool IsBlocked(Vector3 ground, Vector3 half, List<(Collider Collider, Bounds Box)> solid)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        // The bits of i choose the corner: bit 0 the side, bit 1 the height, bit 2 the depth. For
        // 5 that is right, far and at Climb.
        for (var i = 0; i < 8; i++)
            corners[i] =
                ground
                + Vector3.Transform(half * new Vector3((i & 1) * 2 - 1, 0, (i & 4) / 2 - 1), mRotation)
                + new Vector3(0, (i & 2) == 0 ? Climb : Headroom, 0);
        var column = new ConvexPart(corners);
        var space = column.Box;
        foreach (var (collider, box) in solid)
            if (box.Overlaps(space) && CollisionWorld.Space.Touches(collider, column, space))
                return true;
        return false;
    }

    /// <summary>Removes small areas above the main ground, such as table tops.</summary>
    private void DropTableTops()
    {
        var islands = new List<(int Size, float Height)>();
        var islandOf = new int[mHeights.Length];
        Array.Fill(islandOf, -1);
        var open = new Stack<int>();
        // Flood fill: each usable cell that is in no island yet starts a new one, which spreads
        // over all cells joined to it.
        for (var first = 0; first < mHeights.Length; first++)
        {
            if (islandOf[first] >= 0 || float.IsNaN(mHeights[first]))
                continue;
            var count = 0;
            var sum = 0f;
            islandOf[first] = islands.Count;
            open.Push(first);
            while (open.TryPop(out var square))
            {
                count++;
                sum += mHeights[square];
                // The sideways neighbors need their own check, or the fill would run from the end
                // of one row into the start of the next. Rows outside the grid are caught by the
                // range check below.
                Span<int> around =
                [
                    square % mWidth > 0 ? square - 1 : -1,
                    square % mWidth < mWidth - 1 ? square + 1 : -1,
                    square - mWidth,
                    square + mWidth,
                ];
                foreach (var next in around)
                {
                    if (next < 0 || next >= mHeights.Length || islandOf[next] >= 0 || !AreJoined(square, next))
                        continue;
                    // Marked when pushed rather than when popped, so that no cell is pushed and
                    // counted twice.
                    islandOf[next] = islands.Count;
                    open.Push(next);
                }
            }
            islands.Add((count, sum / count));
        }
        if (islands.Count < 2)
            return;
        var main = islands.MaxBy(island => island.Size);
        // An island must be both small and raised to go. With a main ground of 1000 cells at
        // height 0, an island of 200 cells at .8 is removed, while one of 400 cells or one lying
        // lower stays.
        for (var i = 0; i < mHeights.Length; i++)
            if (
                islandOf[i] >= 0
                && islands[islandOf[i]] is var island
                && island.Size < main.Size * .3f
                && island.Height > main.Height + Climb
            )
                mHeights[i] = float.NaN;
    }

    /// <summary>
    /// False if either height is NaN, since comparisons with NaN fail. Callers rely on this to stop
    /// at blocked cells.
    /// </summary>
    private bool AreJoined(int a, int b) => MathF.Abs(mHeights[a] - mHeights[b]) <= StepTolerance;

    /// <summary>Merges free cells into rectangles, which grow to the right first and then forwards.</summary>
    private void MergeCells()
    {
        // Takes cells in storage order. In a grid 3 wide and 2 deep whose last cell is blocked,
        // the first patch is the whole near row, and the two free cells behind it form the second.
        for (var i = 0; i < mHeights.Length; i++)
        {
            if (!IsFree(i))
                continue;
            var left = i % mWidth;
            var near = i / mWidth;
            var right = left;
            while (
                right + 1 < mWidth
                && IsFree(near * mWidth + right + 1)
                && AreJoined(near * mWidth + right, near * mWidth + right + 1)
            )
                right++;
            var far = near;
            while (far + 1 < mDepth && IsRowFree(left, right, far + 1))
                far++;
            // Must run before the patch is added, while the count is still equal to its future
            // index.
            for (var z = near; z <= far; z++)
                Array.Fill(mPatchOf, mPatches.Count, z * mWidth + left, right - left + 1);
            mPatches.Add(new Patch(left, near, right, far));
        }
    }

    private bool IsFree(int square) => mPatchOf[square] < 0 && !float.IsNaN(mHeights[square]);

    private bool IsRowFree(int left, int right, int z)
    {
        for (var x = left; x <= right; x++)
        {
            var square = z * mWidth + x;
            // The cell must join the one in the row before and its left neighbor, so a patch has
            // no ledge between its cells. The row before exists because z is at least 1 here.
            if (!IsFree(square) || !AreJoined(square, square - mWidth) || x > left && !AreJoined(square, square - 1))
                return false;
        }
        return true;
    }

    private void FindBorders()
    {
        for (var a = 0; a < mPatches.Count; a++)
        {
            var p = mPatches[a];
            // Only the right and far sides are followed. The left and near sides are covered when
            // the neighbor there has its turn, so a shared edge is not added twice. A step of 0
            // marks the edge of the grid.
            AddBorders(
                a,
                p.Near,
                p.Far,
                z => z * mWidth + p.Right,
                p.Right + 1 < mWidth ? 1 : 0,
                at => new Vector2(p.Right + 1, at)
            );
            AddBorders(
                a,
                p.Left,
                p.Right,
                x => p.Far * mWidth + x,
                p.Far + 1 < mDepth ? mWidth : 0,
                at => new Vector2(at, p.Far + 1)
            );
        }
    }

    /// <summary>Follows one side of a patch and adds a border for each neighbor.</summary>
    private void AddBorders(
        int patch,
        int first,
        int last,
        Func<int, int> square,
        int toNeighbour,
        Func<int, Vector2> corner
    )
    {
        if (toNeighbour == 0)
            return;
        var neighbour = -1;
        var start = first;
        // Runs one past the end so that the last stretch is closed too. For cells 0 to 4 with
        // neighbors 7, 7, none, 8, 8, this gives a border to 7 from 0 to 2 and one to 8 from 3 to
        // 5.
        for (var i = first; i <= last + 1; i++)
        {
            // A ledge counts as no neighbor and interrupts the border, even if the same patch
            // continues after it.
            var next =
                i <= last && AreJoined(square(i), square(i) + toNeighbour) ? mPatchOf[square(i) + toNeighbour] : -1;
            if (next == neighbour)
                continue;
            if (neighbour >= 0)
                mBorders.Add(new Border(patch, neighbour, ToWorld(corner(start)), ToWorld(corner(i))));
            neighbour = next;
            start = i;
        }
    }
}
