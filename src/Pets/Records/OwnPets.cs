namespace DEZidaz.Pet;

/// <summary>
/// The pets of the child that plays, by kind. A kind without a list was emptied, one without an entry never asked for.
/// </summary>
internal static class OwnPets
{
    /// <summary>New pets, and those that the server calls active or selected.</summary>
    public static Dictionary<int, List<RaisedPetData>?> Active { get; } = [];

    /// <summary>Pets that were set free.</summary>
    public static Dictionary<int, List<RaisedPetData>?> Released { get; } = [];

    /// <summary>All others, of whatever kind.</summary>
    public static List<RaisedPetData> Waiting { get; } = [];

    /// <summary>How each kind grows.</summary>
    public static Dictionary<int, RaisedPetGrowthState[]> GrowthStates { get; } = [];

    public static IEnumerable<RaisedPetData> All =>
        Active.Values.Concat(Released.Values).SelectMany(pets => pets ?? []).Concat(Waiting);

    /// <summary>
    /// The one of a kind that is selected, of several the one with the highest priority; else the first.
    /// </summary>
    public static RaisedPetData? FindCurrent(int kind)
    {
        if (Active.GetValueOrDefault(kind) is not { Count: > 0 } pets)
            return null;
        var current = pets[0];
        foreach (var pet in pets)
            if (pet.IsSelected && pet.pPriority >= current.pPriority)
                current = pet;
        return current;
    }

    /// <summary>False for a pet that is already there.</summary>
    public static bool Add(Dictionary<int, List<RaisedPetData>?> lists, RaisedPetData pet)
    {
        pet.pIsActive = lists == Active;
        if (lists.GetValueOrDefault(pet.PetTypeID) is not { } pets)
            lists[pet.PetTypeID] = pets = [];
        if (pets.Exists(other => other.RaisedPetID == pet.RaisedPetID))
            return false;
        pets.Add(pet);
        return true;
    }

    // Puts a new list in place of the old one, through which somebody may be walking.
    public static bool Remove(Dictionary<int, List<RaisedPetData>?> lists, RaisedPetData pet)
    {
        if (lists.GetValueOrDefault(pet.PetTypeID) is not { } pets || !pets.Contains(pet))
            return false;
        lists[pet.PetTypeID] = pets.Count == 1 ? null : pets.FindAll(other => other != pet);
        return true;
    }

    /// <summary>No other pet of any kind is the child's own now.</summary>
    public static void KeepOneActive(RaisedPetData pet)
    {
        foreach (var kind in RaisedPetManager.GetPetTypeIds())
            Active[kind] = null;
        Active[pet.PetTypeID] = [pet];
    }

    /// <summary>One leaves those who wait at home, the other joins them.</summary>
    public static void Change(RaisedPetData? former, RaisedPetData next)
    {
        if (!next.IsReleased)
        {
            Waiting.Remove(next);
        }
        else if (Released.GetValueOrDefault(next.PetTypeID) is { } free)
        {
            free.Remove(next);
            if (free.Count == 0)
                Released.Remove(next.PetTypeID);
        }
        if (former == null || former == next)
            return;
        if (former.IsReleased)
            Add(Released, former);
        else if (!Waiting.Contains(former))
            Waiting.Add(former);
    }

    /// <summary>The child leaves.</summary>
    public static void Forget()
    {
        Released.Clear();
        Active.Clear();
        Waiting.Clear();
    }
}
