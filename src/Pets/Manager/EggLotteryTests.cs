/*
 * Checks EggLottery's rules for dates, weights and draws on hand-made kinds, passing in the date
 * so that no clock matters.
 */
namespace DEZidaz.Pet;

/// <summary>Unit tests for the kind of pet in an egg.</summary>
public class EggLotteryTests
{
    private const int Monthly = 3;

    /// <summary>
    /// All dates fall in 2027. For 12/15 to 01/15 the start is later than the end, so being past
    /// the start or before the end is enough. 02/29 is clamped to 02/28, and an empty end gives no
    /// period.
    /// </summary>
    [TestCase("12/15", "01/15", 12, 20, true)]
    [TestCase("12/15", "01/15", 1, 15, true)]
    [TestCase("12/15", "01/15", 2, 1, false)]
    [TestCase("02/10", "02/29", 2, 20, true)]
    [TestCase("02/10", "", 2, 20, false)]
    public void OneKindMayBeThePetOfTheMonth(string start, string end, int month, int day, bool isCurrent) =>
        Assert.That(
            EggLottery.FindMonthly([Kind(Monthly, start, end)], new DateTime(2027, month, day, 12, 0, 0)) != null,
            Is.EqualTo(isCurrent)
        );

    // Type ID and weight of each candidate.
    [TestCase(false, false, "1:10")]
    [TestCase(true, false, "3:30 1:10 2:0")]
    [TestCase(true, true, "3:3 1:1 2:5")]
    public void ThePetOfTheMonthComesMoreOftenUntilTheChildHasOne(bool isThere, bool isAcquired, string expected)
    {
        var monthly = Kind(Monthly, "12/01", "12/31");
        monthly._PrimaryWeightage = 30;
        monthly._SecondaryWeightage = 3;
        var usual = Kind(1);
        usual._BaseWeightage = 10;
        usual._PrimaryWeightage = 10;
        // With a base weight of 0, this kind is left out in a usual month, but stays a candidate
        // beside a pet of the month.
        var rare = Kind(2);
        rare._BaseWeightage = 0;
        rare._PrimaryWeightage = 0;
        rare._SecondaryWeightage = 5;
        var drawn = EggLottery.Weigh([usual, rare, monthly], isThere ? monthly : null, isAcquired);
        Assert.That(string.Join(' ', drawn.Select(kind => $"{kind._TypeID}:{kind.pWeightage}")), Is.EqualTo(expected));
    }

    [Test]
    public void WhatWeighsNothingIsNeverDrawn()
    {
        var never = Kind(1);
        var always = Kind(2);
        always.pWeightage = 1;
        // The running sum is 0 after the first kind, which isn't above the drawn 0, and 1 after
        // the second.
        Assert.That(Enumerable.Range(0, 20).Select(_ => EggLottery.Draw([never, always])), Is.All.EqualTo(2));
        Assert.That(EggLottery.Draw([never]), Is.EqualTo(-1));
    }

    private static RaisedPetTypeInfo Kind(int number, string start = "", string end = "") =>
        new()
        {
            _TypeID = number,
            _AvailabilityStartDate = start,
            _AvailabilityEndDate = end,
        };
}
