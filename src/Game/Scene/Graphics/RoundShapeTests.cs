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
            Normals = [.. places.Select((place, i) => isBall ? place : Vector3.Normalize(places[i / 3 * 3] + places[i / 3 * 3 + 1] + places[i / 3 * 3 + 2]))],
            Triangles = [.. Enumerable.Range(0, sides.Length).Select(i => (ushort)i)],
        };
        var round = RoundShape.Smooth(mesh);
        Assert.That((round.Triangles.Length / 3, round.Positions.Min(place => place.Length())), Is.EqualTo((128, nearest)).Within(.05f));
    }
}
