namespace DEZidaz.Pet;

/// <summary>Draws what is in an egg.</summary>
public partial class RaisedPetManager
{
    private const string DrawnKey = "RandomPetID";

    // A hopper's egg may hold one with a model of its own.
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
        {
            egg.pHatchResStartIdx = SpecialStart;
            egg.pHatchResEndIdx = SpecialEnd;
        }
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
        return GetRandomPetID(EggLottery.Weigh(config._PetTypes, monthly, monthly != null && IsPetAcquired(monthly)));
    }

    public static int GetRandomPetID(List<RaisedPetTypeInfo> inCandidates) => EggLottery.Draw(inCandidates);

    public static RaisedPetTypeInfo? FindCurrentMonthlyPet()
    {
        var config = pConfigData;
        return config == null ? null : EggLottery.FindMonthly(config._PetTypes, ServerTime.pCurrentTime);
    }

    /// <summary>The child has or had one.</summary>
    public static bool IsPetAcquired(RaisedPetTypeInfo inType) =>
        pCurPetData?.PetTypeID == inType._TypeID
        || RaisedPetData.pReleasedPets.GetValueOrDefault(inType._TypeID) is { Count: > 0 }
        || RaisedPetData.pInactivePets.Exists(pet => pet.PetTypeID == inType._TypeID);
}
