namespace DEZidaz.Pet;

/// <summary>The pets of the child that plays, by kind. A kind without a list was emptied, one without an entry never asked for.</summary>
public partial class RaisedPetData
{
    private const string DefaultModel = "RS_SHARED/WyrmlingBoyBashFul.kelbox/PfWyrmlingBoyBashFul";
    private const int LocalHatchMinutes = 1000;

    /// <summary>Counts children: what comes for an earlier one is for nobody.</summary>
    private static int mVisit;

    static RaisedPetData() =>
        Stage.Resetting += () =>
        {
            Reset();
            pGrowStates.Clear();
            pSetRaisedPet = false;
            pSetRaisedPetCallback = 0;
        };

    /// <summary>New pets, and those that the server calls active or selected, by type.</summary>
    public static Dictionary<int, List<RaisedPetData>?> pActivePets { get; } = [];

    /// <summary>Pets that were set free, by type.</summary>
    public static Dictionary<int, List<RaisedPetData>?> pReleasedPets { get; } = [];

    /// <summary>All others.</summary>
    public static List<RaisedPetData> pInactivePets { get; } = [];

    /// <summary>How each kind grows.</summary>
    public static Dictionary<int, RaisedPetGrowthState[]> pGrowStates { get; } = [];

    internal static IEnumerable<RaisedPetData> pAll =>
        pActivePets.Values.Concat(pReleasedPets.Values).SelectMany(pets => pets ?? []).Concat(pInactivePets);

    /// <summary>The one of a kind that is selected, of several the one with the highest priority; else the first.</summary>
    public static RaisedPetData? GetCurrentInstance(int ptype)
    {
        if (pActivePets.GetValueOrDefault(ptype) is not { Count: > 0 } pets)
            return null;
        var current = pets[0];
        foreach (var pet in pets)
            if (pet.IsSelected && pet.pPriority >= current.pPriority)
                current = pet;
        return current;
    }

    public static RaisedPetData? GetByID(int raisedPetID) =>
        raisedPetID < 1 ? null : GetActiveWyrmlings().Find(pet => pet.RaisedPetID == raisedPetID);

    public static List<RaisedPetData> GetActiveWyrmlings() => [.. pActivePets.Values.SelectMany(pets => pets ?? [])];

    public static bool IsActivePetDataReady(int ptype) => pActivePets.GetValueOrDefault(ptype) != null;

    public static bool IsReleasedPetDataReady(int ptype) => pReleasedPets.GetValueOrDefault(ptype) != null;

    /// <summary>Without a pet the kind has none any more.</summary>
    public static void UpdateActivePet(int petTypeID, RaisedPetData? data) =>
        pActivePets[petTypeID] = data == null ? null : [data];

    /// <summary>No other pet of any kind is the child's own now.</summary>
    internal static void KeepOneActive(RaisedPetData pet)
    {
        foreach (var type in RaisedPetManager.GetPetTypeIds())
            UpdateActivePet(type, null);
        UpdateActivePet(pet.PetTypeID, pet);
    }

    /// <summary>One leaves those who wait at home, the other joins them.</summary>
    internal static void Change(RaisedPetData? former, RaisedPetData next)
    {
        if (!next.IsReleased)
        {
            pInactivePets.Remove(next);
        }
        else if (pReleasedPets.GetValueOrDefault(next.PetTypeID) is { } free)
        {
            free.Remove(next);
            if (free.Count == 0)
                pReleasedPets.Remove(next.PetTypeID);
        }
        if (former == null || former == next)
            return;
        if (former.IsReleased)
            former.AppendToInactivePet();
        else if (!pInactivePets.Contains(former))
            pInactivePets.Add(former);
    }

    public static void ResetActivePets(int ptype)
    {
        if (!IsActivePetDataReady(ptype))
            return;
        pActivePets[ptype] = null;
        ZVDebug.Log("Active pet reset");
    }

    /// <summary>The child leaves.</summary>
    public static void Reset()
    {
        mVisit++;
        pReleasedPets.Clear();
        pActivePets.Clear();
        pInactivePets.Clear();
        PetAnswers.AwaitedKinds.Clear();
        mSelectCallback = null;
        mReleaseCallback = null;
    }

    public static void SetGrowthState(int inTypeID, RaisedPetGrowthState[] inGrowthState) =>
        pGrowStates[inTypeID] = inGrowthState;

    public static void SetAllPetUnselected()
    {
        foreach (var pet in GetActiveWyrmlings())
            pet.IsSelected = false;
    }

    /// <summary>A pet that only this device knows.</summary>
    public static RaisedPetData CreateCustomizedPetData(
        int ptype,
        RaisedPetStage stage,
        string? resName,
        Gender gender,
        Color[]? colorMap,
        bool noColorMap
    )
    {
        var pet = new RaisedPetData
        {
            PetTypeID = ptype,
            pStage = stage,
            Geometry = string.IsNullOrEmpty(resName) ? DefaultModel : resName,
            Texture = "",
            Gender = gender,
            pHatchEndTime = DateTime.UtcNow.AddMinutes(LocalHatchMinutes),
            States =
            [
                new() { Key = "HAPPINESS", Value = 1 },
                new() { Key = "HUNGER", Value = 1 },
                new() { Key = "ENERGY", Value = 1 },
            ],
        };
        if (colorMap != null || !noColorMap)
            pet.SetColors(colorMap ?? [new Color(1, 0, 0), new Color(0, 1, 0), new Color(0, 0, 0)]);
        return pet;
    }

    public bool AppendToActivePet() => AppendToPetArray(pActivePets);

    public bool AppendToInactivePet() => AppendToPetArray(pReleasedPets);

    /// <summary>False for a pet that is already there.</summary>
    public bool AppendToPetArray(Dictionary<int, List<RaisedPetData>?> petArray)
    {
        pIsActive = petArray == pActivePets;
        if (petArray.GetValueOrDefault(PetTypeID) is not { } pets)
            petArray[PetTypeID] = pets = [];
        if (pets.Exists(pet => pet.RaisedPetID == RaisedPetID))
            return false;
        pets.Add(this);
        return true;
    }

    public static void AppendToPetArray(Dictionary<int, List<RaisedPetData>?> petArray, List<RaisedPetData> pDataArray)
    {
        foreach (var pet in pDataArray)
            pet.AppendToPetArray(petArray);
    }

    public bool RemoveFromActivePet() => RemoveFromPetArray(pActivePets);

    // Puts a new list in place of the old one, through which somebody may be walking.
    public bool RemoveFromPetArray(Dictionary<int, List<RaisedPetData>?> petArray)
    {
        if (petArray.GetValueOrDefault(PetTypeID) is not { } pets || !pets.Contains(this))
            return false;
        petArray[PetTypeID] = pets.Count == 1 ? null : pets.FindAll(pet => pet != this);
        return true;
    }
}
