namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>Which kind of pet is in an egg. One kind may be the pet of the month: while it is, it comes more often.</summary>
internal static class EggLottery
{
    private const string DrawnKey = "RandomPetID";

    // A hopper's egg may hold one with a model of its own.
    private const int SpecialType = 1;
    private const int SpecialStart = 6;
    private const int SpecialEnd = 8;
    private const int SpecialChances = 8;

    /// <summary>Drawn once for each egg, which keeps it.</summary>
    public static int Draw(RaisedPetData egg)
    {
        if (egg.IsSpecial())
            return egg.PetTypeID;
        if (egg.FindAttrData(DrawnKey) is { } drawn && PetTexts.ReadNumber(drawn.Value) is > 0 and var known)
            return known;
        var type = Draw();
        // If no type was drawn, the egg keeps its own.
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

    /// <summary>-1 if there is nothing to draw.</summary>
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

    /// <summary>The child has or had one.</summary>
    public static bool IsAcquired(RaisedPetTypeInfo kind) =>
        RaisedPetManager.pCurPetData?.PetTypeID == kind._TypeID
        || OwnPets.Released.GetValueOrDefault(kind._TypeID) is { Count: > 0 }
        || OwnPets.Waiting.Exists(pet => pet.PetTypeID == kind._TypeID);

    public static RaisedPetTypeInfo? FindMonthly(RaisedPetTypeInfo[] kinds, DateTime now) =>
        Array.Find(kinds, kind => IsCurrent(kind, now));

    /// <summary>The kinds that may be in an egg, each with its weight.</summary>
    /// <param name="isAcquired">The child has or had the pet of the month.</param>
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

    /// <summary>-1 if there is nothing to draw.</summary>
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

    // The last day counts to its end; a month may go over the turn of the year.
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

    // In most years the 29th of February is the day before.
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
