namespace DEZidaz.Avatar;

/// <summary>
/// The records by which a figure moves and flies, with all that its clothes and its pet's saddle change. The scene's own records stay as
/// they are.
/// </summary>
internal sealed class MovementRecords(AvatarController figure, Flight flight)
{
    /// <summary>Attributes of items; the same for all figures.</summary>
    public static readonly ItemModifiers Modifiers = new();

    private AvatarStateData[]? mStates;

    /// <summary>How it flies without any item on it.</summary>
    private AvatarFlyingData? mFlying;
    private bool mIsFlightOutdated;

    private static IEnumerable<(string?, string?)> WornAttributes =>
        (AvatarData.pInstanceInfo.mInstance?.Parts ?? [])
            .Where(part => !part.IsDefault())
            .SelectMany(part => part.Attributes ?? [])
            .Select(attribute => (attribute.Key, attribute.Value));

    /// <summary>What attributes mean, as its template says.</summary>
    public void Learn()
    {
        foreach (var modifier in figure._ModifierAttributes)
            if (modifier._ItemAttribute.Length > 0 && modifier._FieldToModify.Length > 0)
                Modifiers.Add(modifier._ItemAttribute, modifier._FieldToModify);
    }

    /// <summary>The working record itself.</summary>
    public AvatarStateData? Find(AvatarSubState state)
    {
        if (mStates == null)
            Restart();
        return Array.Find(mStates!, data => data._State == state);
    }

    /// <summary>From the values of the template.</summary>
    public void Restart() => mStates = [.. figure._StateData.Select(data => data.Clone())];

    /// <summary>Called when it wears something else.</summary>
    public void Refresh()
    {
        Restart();
        foreach (var data in mStates!)
            ApplyClothes(data);
        OutdateFlight();
    }

    public void ReplaceFlight(AvatarFlyingData? data)
    {
        flight.Data = data;
        mFlying = data?.Copy();
        OutdateFlight();
    }

    /// <summary>The next tick works out anew how it flies.</summary>
    public void OutdateFlight() => mIsFlightOutdated = true;

    /// <summary>Always from the values without any item; a pet that is being mounted comes first.</summary>
    public void RefreshFlight()
    {
        if (!mIsFlightOutdated || flight.Data is not { } data)
            return;
        if (figure.pPlayerMounted && Companion.pCurrent is not { pIsMounted: true })
            return;
        mIsFlightOutdated = false;
        mFlying ??= data.Copy();
        flight.Data = mFlying.Copy();
        ApplyClothes(flight.Data);
        if (figure.pPlayerMounted)
            ApplySaddle(flight.Data);
    }

    public static void ApplyClothes(object record) => Modifiers.Apply(record, WornAttributes);

    public static void ApplySaddle(AvatarFlyingData record)
    {
        if (Companion.pOwned?.pSaddleID is not { } saddle)
            return;
        var attributes = CommonInventoryData.pInstance?.FindItem(saddle)?.Item?.Attribute ?? [];
        Modifiers.Apply(record, attributes.Select(attribute => (attribute.Key, attribute.Value)));
    }
}
