namespace Zidaz.Tests;

using DEZidaz;

public class RoundShapeTests
{
    // A ball of eight triangles becomes rounder, a dice of the same corners stays one.
    [TestCase(true, .86f)]
    [TestCase(false, .577f)]
    public void BallsBecomeRoundAndEdgesStay(bool isBall, float nearest)
    {
        Vector3[] corners = [new(1, 0, 0), new(0, 1, 0), new(0, 0, 1), new(-1, 0, 0), new(0, -1, 0), new(0, 0, -1)];
        int[] sides = [0, 1, 2, 1, 3, 2, 3, 4, 2, 4, 0, 2, 1, 0, 5, 3, 1, 5, 4, 3, 5, 0, 4, 5];
        var places = sides.Select(corner => corners[corner]).ToArray();
        var mesh = new Mesh
        {
            Positions = places,
            Normals =
            [
                .. places.Select(
                    (place, i) =>
                        isBall
                            ? place
                            : Vector3.Normalize(places[i / 3 * 3] + places[i / 3 * 3 + 1] + places[i / 3 * 3 + 2])
                ),
            ],
            Triangles = [.. Enumerable.Range(0, sides.Length).Select(i => (ushort)i)],
        };
        var round = RoundShape.Smooth(mesh);
        Assert.That(round.Triangles.Length / 3, Is.EqualTo(128));
        Assert.That(round.Positions.Min(place => place.Length()), Is.EqualTo(nearest).Within(.05f));
    }

    // A braid hangs on two bones.
    [Test]
    public void NewCornersFollowTheBonesOfTheirNeighbours()
    {
        BoneWeight head = new(0, 0, 0, 0, 255, 0, 0, 0);
        BoneWeight braid = new(1, 0, 0, 0, 255, 0, 0, 0);
        var round = RoundShape.Smooth(
            new Mesh
            {
                Positions = [Vector3.Zero, Vector3.UnitX, Vector3.UnitY],
                Normals = [Vector3.UnitZ, Vector3.UnitZ, Vector3.UnitZ],
                Triangles = [0, 1, 2],
                Weights = [head, head, braid],
                Bones = ["Head", "Braid"],
                RestInverses = [Matrix4x4.Identity, Matrix4x4.Identity],
            }
        );
        Assert.That(round.Bones, Has.Length.EqualTo(2));
        Assert.That(
            round.Positions.Zip(round.Weights).Select(corner => Share(corner.Second, 1) - corner.First.Y),
            Is.All.EqualTo(0f).Within(.01f),
            "the nearer to the braid, the more it moves"
        );

        static float Share(BoneWeight w, int bone) =>
            ((w.Bone0 == bone ? w.Weight0 : 0) + (w.Bone1 == bone ? w.Weight1 : 0)) / 255f;
    }
}
