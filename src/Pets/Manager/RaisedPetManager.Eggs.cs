namespace DEZidaz.Pet;

using System.Globalization;

/// <summary>Which kind of pet is in an egg. One kind may be the pet of the month: while it is, it comes more often.</summary>
public partial class RaisedPetManager
{
    private const string DrawnKey = "RandomPetID";
    private const int SpecialType = 1;
    private const int SpecialStart = 6;
    private const int SpecialEnd = 8;
    private const int SpecialChances = 8;

    /// <summary>Drawn once for each egg.</summary>
    public static int GetSavedRandomPetID()
    {
        if (pCurPetData is not { } egg)
            return -1;
        if (egg.IsSpecial())
            return egg.PetTypeID;
        if (egg.FindAttrData(DrawnKey) is { } drawn && PetTexts.ReadNumber(drawn.Value) is > 0 and var known)
            return known;
        var type = GetRandomPetID();
        // If no type was drawn, the egg keeps its own.
        if (FindType(type) == null)
            return egg.PetTypeID;
        egg.SetAttrData(DrawnKey, PetTexts.Write(type), DataType.INT);
        if (type == SpecialType && Chance.Range(0, SpecialChances) >= SpecialStart)
            (egg.pHatchResStartIdx, egg.pHatchResEndIdx) = (SpecialStart, SpecialEnd);
        egg.SaveDataReal();
        return type;
    }

    /// <summary>-1 if there is nothing to draw.</summary>
    public static int GetRandomPetID()
    {
        var config = pConfigData;
        if (config == null)
            return -1;
        var monthly = FindCurrentMonthlyPet();
        var isAcquired = monthly != null && IsPetAcquired(monthly);
        List<RaisedPetTypeInfo> candidates = monthly == null ? [] : [monthly];
        foreach (var type in config._PetTypes)
        {
            var hasStart = type._AvailabilityStartDate.Length > 0;
            var hasEnd = type._AvailabilityEndDate.Length > 0;
            if (hasStart && hasEnd)
                continue;
            if (hasStart || hasEnd || monthly == null && type._BaseWeightage < 1)
                ZVDebug.LogError("GetRandomPetId: Availability Start Date or End Date is either null or empty");
            else
                candidates.Add(type);
        }
        foreach (var type in candidates)
            type.pWeightage =
                monthly == null ? type._BaseWeightage
                : isAcquired ? type._SecondaryWeightage
                : type._PrimaryWeightage;
        return GetRandomPetID(candidates);
    }

    public static int GetRandomPetID(List<RaisedPetTypeInfo> inCandidates)
    {
        var total = inCandidates.Sum(type => type.pWeightage);
        var drawn = total > 0 ? Chance.Range(0, total) : 0;
        var sum = 0;
        foreach (var type in inCandidates)
            if ((sum += type.pWeightage) > drawn)
                return type._TypeID;
        return -1;
    }

    public static RaisedPetTypeInfo? FindCurrentMonthlyPet()
    {
        var config = pConfigData;
        return config == null ? null : Array.Find(config._PetTypes, type => IsCurrent(type, ServerTime.pCurrentTime));
    }

    /// <summary>The child has or had one.</summary>
    public static bool IsPetAcquired(RaisedPetTypeInfo inType) =>
        pCurPetData?.PetTypeID == inType._TypeID
        || RaisedPetData.pReleasedPets.GetValueOrDefault(inType._TypeID) is { Count: > 0 }
        || RaisedPetData.pInactivePets.Exists(pet => pet.PetTypeID == inType._TypeID);

    // The last day counts to its end; a month may go over the turn of the year.
    private static bool IsCurrent(RaisedPetTypeInfo type, DateTime now)
    {
        if (
            Day(type._AvailabilityStartDate, now.Year) is not { } start
            || Day(type._AvailabilityEndDate, now.Year) is not { } last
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
