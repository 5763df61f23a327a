namespace DEZidaz.Avatar;

/// <summary>
/// Working copies of an avatar's movement and flight records, with the modifiers of its clothes and its pet's saddle. The records of the
/// template stay as they are.
/// </summary>
internal sealed class MovementRecords(AvatarController figure, Flight flight)
{
    /// <summary>Modifiers by item attribute, which are the same for all avatars.</summary>
    public static readonly ItemModifiers Modifiers = new();

    private AvatarStateData[]? mStates;

    /// <summary>Flight record without any modifiers.</summary>
    private AvatarFlyingData? mFlying;
    private bool mIsFlightOutdated;

    private static IEnumerable<(string?, string?)> WornAttributes =>
        (AvatarData.pInstanceInfo.mInstance?.Parts ?? [])
            .Where(part => !part.IsDefault())
            .SelectMany(part => part.Attributes ?? [])
            .Select(attribute => (attribute.Key, attribute.Value));

    /// <summary>Registers the modifiers that the avatar's template defines.</summary>
    public void Learn()
    {
        foreach (var modifier in figure._ModifierAttributes)
            if (modifier._ItemAttribute.Length > 0 && modifier._FieldToModify.Length > 0)
                Modifiers.Add(modifier._ItemAttribute, modifier._FieldToModify);
    }

    /// <summary>Returns the working record of a medium, not a copy.</summary>
    public AvatarStateData? Find(AvatarSubState state)
    {
        if (mStates == null)
            Restart();
        return Array.Find(mStates!, data => data._State == state);
    }

    /// <summary>Resets the working records to the values of the template.</summary>
    public void Restart() => mStates = [.. figure._StateData.Select(data => data.Clone())];

    /// <summary>Called when the avatar wears something else.</summary>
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

    /// <summary>Makes the next tick recalculate the flight record.</summary>
    public void OutdateFlight() => mIsFlightOutdated = true;

    /// <summary>Recalculates the flight record from the values without modifiers. Waits while a pet is being mounted.</summary>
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
