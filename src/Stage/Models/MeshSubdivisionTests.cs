/*
 * Checks MeshSubdivision on small shapes computed in code: a coarse ball on the unit sphere, flat
 * fans of triangles, and spots laid just above the ball. The private Smooth helper turns corner
 * triples into a mesh whose triangles share no vertices and passes it to MeshSubdivision.Smooth.
 * Some tests use a slack of 1 to get a coarse mesh, then add weights or a box before calling the
 * method under test. SidesOf turns a result back into corner triples for measuring.
 */
namespace Zidaz.Tests;

public class MeshSubdivisionTests
{
    // A ball of 32 triangles, with a seam at each edge, becomes round without gaps. A cut gem of the same shape keeps its edges.
    [TestCase(true, 512, 258, .98f)]
    [TestCase(false, 32, 18, .82f)]
    public void BallsBecomeRoundAndEdgesStay(bool isBall, int triangles, int places, float nearest)
    {
        var sides = MakeBall();
        // On a unit sphere a corner's position is also its normal, so neighbours agree across
        // every seam. The gem repeats each flat side's own normal at its three corners, so
        // neighbours disagree along their common edge.
        var round = Smooth(sides, side =>
            isBall
                ? side
                : [.. side.Select(_ => Vector3.Normalize(Vector3.Cross(side[1] - side[0], side[2] - side[0])))]
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(SidesOf(round).Count(), Is.EqualTo(triangles));
            // Distinct compares exactly, so corners computed on both sides of a seam must match to
            // the last bit. A closed surface then has triangles / 2 + 2 places: 512 / 2 + 2 = 258,
            // and 32 / 2 + 2 = 18.
            Assert.That(round.Positions.Distinct().Count(), Is.EqualTo(places));
            Assert.That(SidesOf(round).Min(side => Middle(side).Length()), Is.EqualTo(nearest).Within(.01f));
        }
    }

    // A flat shape keeps its sharp corners, but becomes a disc if its outline turns gently.
    [TestCase(4, 2f)]
    [TestCase(8, 3.09f)]
    public void RimsBecomeRound(int corners, float area)
    {
        // The modulo makes the last point identical to the first, which closes the outline
        // exactly. The points run clockwise seen from +Z, so the sides face -Z like the normals
        // below. A square has area 2; an octagon starts at 2.83 and must approach pi.
        var rim = Enumerable
            .Range(0, corners + 1)
            .Select(i => MathF.Tau * (i % corners) / corners)
            .Select(angle => new Vector3(MathF.Sin(angle), MathF.Cos(angle), 0));
        var round = Smooth(rim.Zip(rim.Skip(1), (a, b) => new[] { Vector3.Zero, a, b }), side =>
            [.. side.Select(_ => -Vector3.UnitZ)]
        );
        Assert.That(
            SidesOf(round).Sum(side => Vector3.Cross(side[1] - side[0], side[2] - side[0]).Length() / 2),
            Is.EqualTo(area).Within(.02f)
        );
    }

    // A braid is attached to two bones, so the new vertices between them must follow both.
    [Test]
    public void NewCornersFollowTheBonesOfTheirNeighbours()
    {
        BoneWeight head = new(0, 0, 0, 0, 255, 0, 0, 0);
        BoneWeight braid = new(1, 0, 0, 0, 255, 0, 0, 0);
        var mesh = Smooth(MakeBall(), side => side, slack: 1);
        // Only the pole at Y = 1 passes; the next corners are at .71.
        mesh.Weights = [.. mesh.Positions.Select(position => position.Y > .9f ? braid : head)];
        mesh.Bones = ["Head", "Braid"];
        mesh.RestInverses = [Matrix4x4.Identity, Matrix4x4.Identity];
        var round = MeshSubdivision.Smooth(mesh, .05f);
        // Bone 1 may end up in either of the first two slots, so both are checked.
        var shares = round.Weights.Select(w => (w.Bone0 == 1 ? w.Weight0 : 0) + (w.Bone1 == 1 ? w.Weight1 : 0));
        // The tolerance applies to each value, but there must be exactly three. An edge from the
        // pole to a head vertex gets 255 / 2 = 127 in its middle.
        Assert.That(shares.Distinct().Order(), Is.EqualTo(new[] { 0, 127, 255 }).Within(1));
    }

    // A spot on a ball, and a highlight on that spot, must stay visible when the ball is subdivided.
    [Test]
    public void WhatLiesOnARoundSideRisesWithIt()
    {
        Vector3[] side = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        // The middle side of an octant lies where the coordinates add up to the square root of 2.
        // Above raises that sum by its height, so .01 lifts a spot by .01 / sqrt(3) = .006.
        Vector3[][] things = [.. MakeBall(), Above(.01f, .3f), Above(.02f, .1f)];
        var mesh = Smooth(things, corners => corners, slack: 1);
        mesh.Box = new Bounds(Vector3.Zero, new Vector3(2));
        MeshSubdivision.LiftDetails(mesh);
        // The last six positions are the two spots, since they were added last. Each height is
        // measured along the octant's diagonal, where the flat side is only .82 from the centre.
        var heights = mesh.Positions[^6..]
            .Select(position => Vector3.Dot(position, Vector3.One) / MathF.Sqrt(3))
            .ToArray();
        Assert.That(heights[..3], Is.All.EqualTo(.97f).Within(.02f));
        Assert.That(heights[3..], Is.All.EqualTo(heights[0] + .01f).Within(.005f));

        // Placed on the middle triangle of an octant, which is the deepest below the sphere.
        Vector3[] Above(float height, float size) =>
            [.. side.Select(tip => Vector3.Lerp(Vector3.One / 3, tip, size / 4) * (MathF.Sqrt(2) + height))];
    }

    [Test]
    public void OnlyWhatIsNearHasMoreTrianglesAndSharesThem()
    {
        var mesh = Smooth(MakeBall(), side => side, slack: 1);
        mesh.Box = new Bounds(Vector3.Zero, new Vector3(2));
        var near = MeshSubdivision.Of(mesh, 900);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(near.Triangles, Has.Length.GreaterThan(mesh.Triangles.Length));
            // The request for 800 must return the very instance made for 900, and 200 must return
            // the mesh itself, not an equal copy.
            Assert.That(MeshSubdivision.Of(mesh, 800), Is.SameAs(near));
            Assert.That(MeshSubdivision.Of(mesh, 200), Is.SameAs(mesh));
        }
    }

    // Octahedron with each face divided into four triangles.
    private static IEnumerable<Vector3[]> MakeBall()
    {
        foreach (var x in new[] { Vector3.UnitX, -Vector3.UnitX })
        foreach (var y in new[] { Vector3.UnitY, -Vector3.UnitY })
        foreach (var z in new[] { Vector3.UnitZ, -Vector3.UnitZ })
        {
            // Each negative axis mirrors the octant and would turn its sides inside out. Swapping
            // two corners when the product is negative keeps all sides facing outwards, which the
            // gem's cross products rely on.
            var (a, b) = x.X * y.Y * z.Z > 0 ? (x, y) : (y, x);
            var ab = Vector3.Normalize(a + b);
            var bz = Vector3.Normalize(b + z);
            var za = Vector3.Normalize(z + a);
            yield return [a, ab, za];
            yield return [ab, b, bz];
            yield return [za, bz, z];
            yield return [ab, bz, za];
        }
    }

    private static Mesh Smooth(IEnumerable<Vector3[]> sides, Func<Vector3[], Vector3[]> normals, float slack = .001f)
    {
        // Each corner becomes its own vertex, so the indices simply count up and every edge is a
        // seam. The ball needs 32 * 3 = 96 of them, well within ushort.
        Vector3[] places = [.. sides.SelectMany(side => side)];
        return MeshSubdivision.Smooth(
            new Mesh
            {
                Positions = places,
                Normals = [.. sides.SelectMany(normals)],
                Triangles = [.. Enumerable.Range(0, places.Length).Select(i => (ushort)i)],
            },
            slack
        );
    }

    private static IEnumerable<Vector3[]> SidesOf(Mesh mesh) =>
        mesh.Triangles.Select(corner => mesh.Positions[corner]).Chunk(3);

    private static Vector3 Middle(Vector3[] side) => (side[0] + side[1] + side[2]) / 3;
}
