namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>
/// Weighted random choice of the kind of pet in an egg. A pet of the month is more likely while it is available.
/// </summary>
internal static class EggLottery
{
    private const string DrawnKey = "RandomPetID";

    // Model range for special pets, which some eggs of this type contain.
    private const int SpecialType = 1;
    private const int SpecialStart = 6;
    private const int SpecialEnd = 8;
    private const int SpecialChances = 8;

    /// <summary>Draws the kind once and stores it with the egg.</summary>
    public static int Draw(RaisedPetData egg)
    {
        if (egg.IsSpecial())
            return egg.PetTypeID;
        if (egg.FindAttrData(DrawnKey) is { } drawn && PetTexts.ReadNumber(drawn.Value) is > 0 and var known)
            return known;
        var type = Draw();
        // If nothing was drawn, the egg keeps its type.
        if (RaisedPetManager.FindType(type) == null)
            return egg.PetTypeID;
        egg.SetAttrData(DrawnKey, PetTexts.Write(type), DataType.INT);
        if (type == SpecialType && Chance.Range(0, SpecialChances) >= SpecialStart)
        {
            egg.pHatchResStartIdx = SpecialStart;
            egg.pHatchResEndIdx = SpecialEnd;
        }
        egg.SaveDataReal();
        return type;
    }

    /// <summary>Returns -1 if there is nothing to draw.</summary>
    public static int Draw()
    {
        var config = RaisedPetManager.pConfigData;
        if (config == null)
            return -1;
        var monthly = FindMonthly();
        return Draw(Weigh(config._PetTypes, monthly, monthly != null && IsAcquired(monthly)));
    }

    public static RaisedPetTypeInfo? FindMonthly()
    {
        var config = RaisedPetManager.pConfigData;
        return config == null ? null : FindMonthly(config._PetTypes, ServerTime.pCurrentTime);
    }

    /// <summary>True if the child has or had a pet of this kind.</summary>
    public static bool IsAcquired(RaisedPetTypeInfo kind) =>
        RaisedPetManager.pCurPetData?.PetTypeID == kind._TypeID
        || OwnPets.Released.GetValueOrDefault(kind._TypeID) is { Count: > 0 }
        || OwnPets.Waiting.Exists(pet => pet.PetTypeID == kind._TypeID);

    public static RaisedPetTypeInfo? FindMonthly(RaisedPetTypeInfo[] kinds, DateTime now) =>
        Array.Find(kinds, kind => IsCurrent(kind, now));

    /// <summary>Returns the kinds that an egg may contain, with their weights set.</summary>
    /// <param name="isAcquired">True if the child has or had the pet of the month.</param>
    public static List<RaisedPetTypeInfo> Weigh(RaisedPetTypeInfo[] kinds, RaisedPetTypeInfo? monthly, bool isAcquired)
    {
        List<RaisedPetTypeInfo> candidates = monthly == null ? [] : [monthly];
        foreach (var kind in kinds)
        {
            var hasStart = kind._AvailabilityStartDate.Length > 0;
            var hasEnd = kind._AvailabilityEndDate.Length > 0;
            if (hasStart && hasEnd)
                continue;
            if (hasStart || hasEnd || monthly == null && kind._BaseWeightage < 1)
                ZVDebug.LogError("GetRandomPetId: Availability Start Date or End Date is either null or empty");
            else
                candidates.Add(kind);
        }
        foreach (var kind in candidates)
            kind.pWeightage =
                monthly == null ? kind._BaseWeightage
                : isAcquired ? kind._SecondaryWeightage
                : kind._PrimaryWeightage;
        return candidates;
    }

    /// <summary>Returns -1 if there is nothing to draw.</summary>
    public static int Draw(List<RaisedPetTypeInfo> kinds)
    {
        var total = kinds.Sum(kind => kind.pWeightage);
        var drawn = total > 0 ? Chance.Range(0, total) : 0;
        var sum = 0;
        foreach (var kind in kinds)
            if ((sum += kind.pWeightage) > drawn)
                return kind._TypeID;
        return -1;
    }

    // The end date is inclusive, and the period may span the turn of the year.
    private static bool IsCurrent(RaisedPetTypeInfo kind, DateTime now)
    {
        if (
            Day(kind._AvailabilityStartDate, now.Year) is not { } start
            || Day(kind._AvailabilityEndDate, now.Year) is not { } last
        )
            return false;
        var end = last.AddDays(1).AddSeconds(-1);
        return start <= end ? now > start && now < end : now > start || now < end;
    }

    // Parses "month/day". Clamped to the month's length: the 29th of February becomes the 28th in most years.
    private static DateTime? Day(string text, int year)
    {
        if (
            text.Split('/') is not [var month, var day]
            || !int.TryParse(month, CultureInfo.InvariantCulture, out var m)
            || !int.TryParse(day, CultureInfo.InvariantCulture, out var d)
            || m is < 1 or > 12
            || d < 1
        )
            return null;
        return new DateTime(year, m, Math.Min(d, DateTime.DaysInMonth(year, m)), 0, 0, 0, DateTimeKind.Utc);
    }
}
