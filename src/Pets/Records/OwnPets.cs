namespace DEZidaz.Pet;

/// <summary>
/// Cache of the child's own pets, by type ID. A null list means that the type has been emptied, a missing entry that it
/// was never requested.
/// </summary>
internal static class OwnPets
{
    /// <summary>New pets, and those that the server lists as active or selected.</summary>
    public static Dictionary<int, List<RaisedPetData>?> Active { get; } = [];

    /// <summary>Pets that were released.</summary>
    public static Dictionary<int, List<RaisedPetData>?> Released { get; } = [];

    /// <summary>All other pets of any type, which wait at home.</summary>
    public static List<RaisedPetData> Waiting { get; } = [];

    /// <summary>Growth states by type ID.</summary>
    public static Dictionary<int, RaisedPetGrowthState[]> GrowthStates { get; } = [];

    public static IEnumerable<RaisedPetData> All =>
        Active.Values.Concat(Released.Values).SelectMany(pets => pets ?? []).Concat(Waiting);

    /// <summary>
    /// The selected pet of a type: the one with the highest priority if there are several, the first pet if there is
    /// none.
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

    /// <summary>Returns false if the pet is in the list already.</summary>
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

    // Replaces the list instead of modifying it, since a caller may be enumerating it.
    public static bool Remove(Dictionary<int, List<RaisedPetData>?> lists, RaisedPetData pet)
    {
        if (lists.GetValueOrDefault(pet.PetTypeID) is not { } pets || !pets.Contains(pet))
            return false;
        lists[pet.PetTypeID] = pets.Count == 1 ? null : pets.FindAll(other => other != pet);
        return true;
    }

    /// <summary>Makes this the only active pet across all types.</summary>
    public static void KeepOneActive(RaisedPetData pet)
    {
        foreach (var kind in RaisedPetManager.GetPetTypeIds())
            Active[kind] = null;
        Active[pet.PetTypeID] = [pet];
    }

    /// <summary>Removes the next pet from those waiting at home, and adds the former one.</summary>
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

    /// <summary>Called at logout.</summary>
    public static void Forget()
    {
        Released.Clear();
        Active.Clear();
        Waiting.Clear();
    }
}
