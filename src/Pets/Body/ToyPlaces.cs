namespace DEZidaz.Pet;

/// <summary>Where things have to be for a pet's clips to fit, for kinds that don't say so themselves: all pets are built alike.</summary>
internal static class ToyPlaces
{
    /// <summary>At a pet of the middle age.</summary>
    private static readonly Dictionary<PetToyType, (Vector3 At, Vector3 Turn)> Usual = new()
    {
        [PetToyType.FOODBOWL] = (new Vector3(0, 0, .5f), default),
        [PetToyType.FOODCUP] = (new Vector3(0, .29f, .33f), default),
        [PetToyType.FOODBOTTLE] = (new Vector3(.05f, .02f, .04f), new Vector3(-60, 0, 0)),
        [PetToyType.CHEWTOY] = (new Vector3(0, -.06f, .02f), default),
        [PetToyType.TOW] = (new Vector3(0, -.07f, .02f), default),
        [PetToyType.BALL] = (new Vector3(0, -.12f, .02f), default),
    };

    /// <param name="size">Of the pet, compared with the middle age.</param>
    /// <param name="thingSize">Of what it holds, likewise.</param>
    public static PetToyData? Find(PetToyType type, float size, float thingSize)
    {
        if (!Usual.TryGetValue(type, out var place))
            return null;
        var standsOnGround = type is PetToyType.FOODBOWL or PetToyType.FOODCUP;
        return new()
        {
            _PetToyType = type,
            _PositionOffset = place.At * (standsOnGround ? size : thingSize),
            _Rotation = place.Turn,
            _Scale = new Vector3(thingSize),
        };
    }
}
