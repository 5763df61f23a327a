/*
 * Checks the layout rules in HousePlan and the furniture spacing in FloorSpace by comparing short
 * texts. House and Room turn a string into floors of RoomInfo objects, the rules run on them, and
 * Text and PlaceOf turn the results back into text. Rooms of a floor must be written with falling
 * numbers, because the rules take the first and last entries as the outer ends and nothing here
 * sorts them.
 */
namespace Zidaz.Tests;

using DEZidaz;

/// <summary>Tests of the building rules. A floor is written as the positions of its rooms, counted from the staircase.</summary>
public class HousePlanTests
{
    /// <summary>
    /// Matches the gap that Room leaves between places 1 and -1, from x = -3 to 3.
    /// </summary>
    private const float Stairs = 6;

    private static RoomInfo Room(int place)
    {
        // Place 1 gives 7 and spans 3 to 11, place 2 gives 15 and starts at 11, where its
        // neighbour ends, and place -1 gives -7. Neighbours must share an edge exactly, since the
        // rules compare edges.
        var x = place > 0 ? 8 * place - 1 : 8 * place + 1;
        return new RoomInfo { _Bounds = new Bounds(new Vector3(x, 0, 0), new Vector3(8, 4, 4)) };
    }

    // Example: "2 1 -1|1" has two rooms to the left and one to the right of the stairs, and one on the floor above.
    private static Dictionary<int, List<RoomInfo>> House(string floors) =>
        floors
            .Split('|')
            .Select(
                (floor, number) =>
                    (
                        Rooms: floor
                            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
                            .Select(place => Room(int.Parse(place)))
                            .ToList(),
                        number
                    )
            )
            .ToDictionary(floor => floor.number, floor => floor.Rooms);

    private static string Text(HousePlan.Walls walls) =>
        (walls.HasLeftDoor ? "d" : "w") + (walls.HasRightDoor ? "d" : "w") + (walls.HasDoorway ? "+" : "");

    private static int PlaceOf(RoomInfo room) =>
        (int)MathF.Round(room._Bounds.Center.X / 8, MidpointRounding.AwayFromZero);

    // Expected openings of the rooms, then of the stairs: "d" for a door or "w" for a wall on the left and on the right, "+" for a passage.
    [TestCase("1", "wd+", "dw")]
    [TestCase("-1", "dw", "wd+")]
    [TestCase("2 1", "wd+ dd+", "dw")]
    [TestCase("-1 -2", "dd+ dw", "wd+")]
    [TestCase("2 1 -1 -2", "wd+ dd+ dd+ dw", "dd+")]
    [TestCase("", "", "ww")]
    public void WallsStandWhereNobodyLives(string floor, string rooms, string stairs)
    {
        // An empty text still yields floor 0 with an empty list, so the last case reaches
        // WallsOfStairs without any rooms.
        var list = House(floor)[0];
        Assert.That(string.Join(' ', list.Select((_, i) => Text(HousePlan.WallsOf(list, i)))), Is.EqualTo(rooms));
        Assert.That(Text(HousePlan.WallsOfStairs(list)), Is.EqualTo(stairs));
    }

    /// <summary>
    /// Pillars, then roofs, are written as place@floor, with "+" for a pillar directly below its
    /// room. In "-1|-2|-2" the middle room reaches x = -19 but the ground floor only -11, so it
    /// needs a pillar on floor 0. Room -1 keeps its roof, as it merely touches the edge of the
    /// rooms above at -11.
    /// </summary>
    [TestCase("1", "", "1@0")]
    [TestCase("1||1", "1@1+", "1@2", Description = "a terrace below, and a pillar on it")]
    [TestCase("|-2|", "-2@0+", "-2@1")]
    [TestCase("-1|-2|-2", "-2@0+", "-2@2 -1@0")]
    [TestCase("1 -1|1", "", "1@1 -1@0")]
    public void NothingHangsInTheAirOrGetsWet(string floors, string pillars, string roofs)
    {
        var house = House(floors);
        var carried = HousePlan
            .PillarsOf(house)
            .Select(pillar => $"{PlaceOf(pillar.Room)}@{pillar.Floor}{(pillar.HasSupport ? "+" : "")}");
        Assert.That(string.Join(' ', carried), Is.EqualTo(pillars));
        Assert.That(
            string.Join(' ', HousePlan.RoofsOf(house).Select(roof => $"{PlaceOf(roof.Room)}@{roof.Floor}")),
            Is.EqualTo(roofs)
        );
    }

    /// <summary>
    /// Room 1 ends at 11, so the next centre is 11 + 4 = 15. With three rooms on a side it would be
    /// 27 + 4 = 31, beyond the limit of 8 * 3 = 24, which leaves only the floor above.
    /// </summary>
    [TestCase("1", 4, "15,0 -7,0 7,4 -7,4")]
    [TestCase("1", 1, "15,0 -7,0")]
    [TestCase("3 2 1 -1 -2 -3", 2, "7,4 -7,4", Description = "three on each side are the most")]
    public void ARoomFindsItsPlace(string floors, int most, string places) =>
        Assert.That(
            string.Join(
                ' ',
                HousePlan
                    .FreePlaces(House(floors), new Vector2(8, 4), Stairs, 3, 3, most)
                    .Select(place => $"{place.X:0},{place.Y:0}")
            ),
            Is.EqualTo(places)
        );

    [TestCase("1", "")]
    [TestCase("2 1 -1", "2 -1")]
    [TestCase("3 2 1", "3")]
    [TestCase("1|-1", "-1")]
    public void OnlyTheOutermostRoomsCanGo(string floors, string removable)
    {
        var house = House(floors);
        var kept = house[0].Find(room => PlaceOf(room) == 1);
        Assert.That(
            string.Join(' ', HousePlan.RemovableRooms(house, room => room == kept).Select(PlaceOf)),
            Is.EqualTo(removable)
        );
    }

    /// <summary>
    /// With top = 3, floor 1 is odd and gives Right, floor 2 gives Left, and floor 3 is odd and the
    /// top, which gives LeftTop.
    /// </summary>
    [TestCase(0, ExpectedResult = "LeftBase")]
    [TestCase(1, ExpectedResult = "LeftBase LeftTop")]
    [TestCase(3, ExpectedResult = "LeftBase Right Left LeftTop")]
    public string StairsLeadToAndFro(int top) =>
        string.Join(' ', Enumerable.Range(0, top + 1).Select(floor => HousePlan.StairsOf(floor, top)));

    // A bed is 3.2 wide, a wardrobe 1.8 and the room 7.6. Furniture is given by its middle and half its width.
    [TestCase(0, .9f, 2.2f, 1.6f, -.3f, TestName = "A wardrobe moves aside for the bed")]
    [TestCase(-2.8f, 1.6f, 2.2f, .9f, -2.2f, TestName = "A bed stays within the walls")]
    [TestCase(2.2f, 1.6f, 2.2f, .9f, -.3f, TestName = "A bed finds the free side")]
    public void FurnitureFindsItsPlace(float place, float half, float neighbour, float width, float expected) =>
        Assert.That(
            FloorSpace.Find(place, half, 3.8f, [(neighbour - width, neighbour + width)]),
            Is.EqualTo(expected).Within(.01f)
        );

    /// <summary>
    /// Each entry is a middle and half a width, and the results keep the order of the entries.
    /// Neighbours may overlap a little: the bed at 0.88 begins at -0.72, while the one at -2.20
    /// ends at -0.60. If Arrange finds no solution, it returns null, which becomes an empty text
    /// here.
    /// </summary>
    [TestCase(
        "0 1.6, -2.2 1.6, 2.2 .6",
        ExpectedResult = "0.88 -2.20 2.96",
        TestName = "A lamp makes way for a second bed"
    )]
    [TestCase("3 1.6, 1 1.6, -3 .5", ExpectedResult = "2.20 -0.88 -3.00", TestName = "All stay within the walls")]
    [TestCase("0 1.6, -2.2 1.6, 2.2 .9", ExpectedResult = "", TestName = "Two beds and a wardrobe are too much")]
    public string FurnitureMakesWay(string row) =>
        string.Join(
            ' ',
            FloorSpace
                .Arrange(
                    [
                        .. row.Split(',')
                            .Select(one => Array.ConvertAll(one.Trim().Split(' '), float.Parse))
                            .Select(one => (one[0], one[1])),
                    ],
                    3.8f
                )
                ?.Select(place => $"{place:0.00}")
                ?? []
        );
}
