namespace DEZidaz.Avatar;

using System.Globalization;

/// <summary>
/// Flight suits: wings that let an avatar glide. The child wears the suit that it chose last, which its look remembers, or else the one
/// that the store offers.
/// </summary>
/// <param name="category">Item category of the suits.</param>
/// <param name="memory">Key of the look's attribute that remembers the last suit.</param>
/// <param name="gender">Gender that a suit has to fit: "M" or "F".</param>
public sealed class FlightSuits(int category, string memory, string gender)
{
    private const string WingPart = "Wing";
    private const string SuitTexture = "WingSuit";
    private const string StoreKey = "FlightSuitStoreID";

    private int mStore = -1;
    private ItemData? mOffered;

    /// <summary>Suit that was chosen last; null until it is looked up.</summary>
    public ItemData? Last { get; private set; }

    /// <summary>True if the child's avatar wears a flight suit.</summary>
    public static bool IsWorn =>
        AvatarData
            .pInstanceInfo.FindPart(AvatarData.pPartSettings.AVATAR_PART_HAND)
            ?.Textures?.Any(path => path?.Contains(SuitTexture, StringComparison.Ordinal) == true) == true;

    public static void ShowWings(Transform figure, bool areShown)
    {
        if (!IsWorn)
            return;
        if (!areShown)
            AvatarData.RemoveCurrentPart(WingPart);
        else if (AvatarData.GetPartObject(figure, WingPart, 0) == null)
            AvatarData.RestoreCurrentPart(WingPart);
    }

    public void AskStore()
    {
        if (mStore < 0)
            _ = int.TryParse(GameConfig.GetKeyData(StoreKey), out mStore);
        if (mStore > 0)
            ItemStoreDataLoader.Load(mStore, Look, -1);
    }

    public void Look(StoreData? store)
    {
        if (store?._ID != mStore)
            return;
        mOffered = store
            .FindCategoryData(category)
            ?._Items.Find(item =>
                !item.IsSubPart()
                && item.Relationship?.Any(link => link.Type != "Prereq") == true
                && gender.Length > 0
                && item.Attribute is [var first, ..]
                && first.Value == gender
            )
            ?? mOffered;
    }

    public ItemData? Find()
    {
        var remembered = AvatarData
            .pInstanceInfo.FindPart(WingPart)
            ?.Attributes?.FirstOrDefault(attribute => attribute.Key == memory)
            ?.Value;
        var owned = string.IsNullOrEmpty(remembered)
            ? null
            : CommonInventoryData
                .pInstance?.GetItems(category)
                ?.FirstOrDefault(row => row.Item is { } suit && Name(suit) == remembered);
        return owned?.Item ?? mOffered;
    }

    /// <summary>Remembers a suit. If null, looks up the last one.</summary>
    public void Choose(ItemData? suit)
    {
        Last = suit ?? Find() ?? Last;
        if (suit != null)
            Remember();
    }

    /// <summary>Stores the last suit in the look, unless it is the one that the store offers anyway.</summary>
    public void Remember()
    {
        if (Last is { } suit && mOffered?.ItemID != suit.ItemID)
            AvatarData.SetAttribute(WingPart, new AvatarPartAttribute { Key = memory, Value = Name(suit) });
    }

    private static string Name(ItemData suit) => suit.ItemID.ToString(CultureInfo.InvariantCulture);
}
