/*
 * Finds which boxes of a fixed set a ray or another box meets. The constructor splits the set
 * recursively into a list of nodes, and Collect walks down from node 0, skipping each branch whose
 * own box isn't met. It appends indices into the constructor's array and doesn't clear the list.
 * The array isn't copied, so its boxes must not change afterwards. Queries share one stack, so one
 * must end before the next begins.
 */
namespace Zidaz;

/// <summary>Boxes within boxes: finds the few of many that a ray or a box can meet.</summary>
internal sealed class BoxTree
{
    private const int LargestLeaf = 6;

    private readonly Bounds[] mBoxes;
    /// <summary>
    /// Each leaf owns a connected range of this permutation. Only these indices are moved, so
    /// results match the caller's array.
    /// </summary>
    private readonly int[] mOrder;
    private readonly List<Node> mNodes = [];
    private readonly Stack<int> mOpen = [];

    public BoxTree(Bounds[] boxes)
    {
        mBoxes = boxes;
        mOrder = new int[boxes.Length];
        for (var i = 0; i < mOrder.Length; i++) mOrder[i] = i;
        if (boxes.Length > 0) Build(0, boxes.Length);
    }

    /// <summary>A leaf has a count; else the first child follows and the second stands at its place.</summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int Place, int Count);

    public void Collect(Ray ray, float distance, List<int> found)
    {
        if (mNodes.Count == 0) return;
        var inverse = Vector3.One / ray.Direction;
        mOpen.Push(0);
        while (mOpen.TryPop(out var at))
        {
            var node = mNodes[at];
            if (!Meets(ray.Origin, inverse, node.Min, node.Max, distance)) continue;
            if (node.Count == 0)
            {
                mOpen.Push(at + 1);
                mOpen.Push(node.Place);
                continue;
            }
            for (var i = node.Place; i < node.Place + node.Count; i++)
                if (Meets(ray.Origin, inverse, mBoxes[mOrder[i]].Min, mBoxes[mOrder[i]].Max, distance)) found.Add(mOrder[i]);
        }
    }

    public void Collect(Bounds box, List<int> found)
    {
        if (mNodes.Count == 0) return;
        mOpen.Push(0);
        while (mOpen.TryPop(out var at))
        {
            var node = mNodes[at];
            if (!box.Overlaps(Bounds.FromCorners(node.Min, node.Max))) continue;
            if (node.Count == 0)
            {
                mOpen.Push(at + 1);
                mOpen.Push(node.Place);
                continue;
            }
            for (var i = node.Place; i < node.Place + node.Count; i++)
                if (box.Overlaps(mBoxes[mOrder[i]])) found.Add(mOrder[i]);
        }
    }

    private static bool Meets(Vector3 origin, Vector3 inverse, Vector3 min, Vector3 max, float distance)
    {
        // Distances to both planes of each axis, in multiples of the direction's length. From 0
        // with direction 2, a box from 4 to 6 spans 2 to 3.
        var (a, b) = ((min - origin) * inverse, (max - origin) * inverse);
        var (near, far) = (Vector3.MinNumber(a, b), Vector3.MaxNumber(a, b));
        // The 0 leaves out boxes behind the origin; a box around the origin is met at 0.
        var first = Math.Max(Math.Max(near.X, near.Y), Math.Max(near.Z, 0));
        var last = Math.Min(Math.Min(far.X, far.Y), Math.Min(far.Z, distance));
        return first <= last;
    }

    private void Build(int from, int to)
    {
        var (min, max) = (mBoxes[mOrder[from]].Min, mBoxes[mOrder[from]].Max);
        for (var i = from + 1; i < to; i++) (min, max) = (Vector3.Min(min, mBoxes[mOrder[i]].Min), Vector3.Max(max, mBoxes[mOrder[i]].Max));
        var place = mNodes.Count;
        if (to - from <= LargestLeaf)
        {
            mNodes.Add(new Node(min, max, from, to - from));
            return;
        }
        // Takes its place before the children, so that the first child is at place + 1. The second
        // one's place is known only after the first branch is built.
        mNodes.Add(default);
        var size = max - min;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var middle = Split(from, to, axis, (min[axis] + max[axis]) / 2);
        Build(from, middle);
        mNodes[place] = new Node(min, max, mNodes.Count, 0);
        Build(middle, to);
    }

    // In the middle of the space, or of the number if all lie on one side.
    private int Split(int from, int to, int axis, float border)
    {
        var middle = from;
        for (var i = from; i < to; i++)
        {
            if (mBoxes[mOrder[i]].Center[axis] >= border) continue;
            (mOrder[i], mOrder[middle]) = (mOrder[middle], mOrder[i]);
            middle++;
        }
        // With equal centers, none lies below the border. Cutting by number keeps both parts
        // filled, so the recursion ends: ten boxes become five and five.
        if (middle > from && middle < to) return middle;
        Array.Sort(mOrder, from, to - from, Comparer<int>.Create((a, b) => mBoxes[a].Center[axis].CompareTo(mBoxes[b].Center[axis])));
        return (from + to) / 2;
    }
}
