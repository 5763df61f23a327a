namespace DEZidaz.Pet;

/// <summary>What a pet wears, one thing of each kind, and the colours of its coat.</summary>
public partial class RaisedPetData
{
    private const int SaddleCategory = 380;
    private const int MaterialsCategory = 667;

    public static RaisedPetAccType GetAccessoryType(int inCategory) =>
        inCategory switch
        {
            SaddleCategory => RaisedPetAccType.Saddle,
            MaterialsCategory => RaisedPetAccType.Materials,
            _ => RaisedPetAccType.None,
        };

    /// <summary>A coat brings materials, or only a picture.</summary>
    public static RaisedPetAccType GetAccessoryType(ItemData inItemData) =>
        inItemData.HasCategory(SaddleCategory) ? RaisedPetAccType.Saddle
        : !inItemData.HasCategory(MaterialsCategory) ? RaisedPetAccType.None
        : string.IsNullOrEmpty(inItemData.AssetName) && inItemData.Texture is { Length: > 0 } ? RaisedPetAccType.Texture
        : RaisedPetAccType.Materials;

    public static RaisedPetAccType GetAccessoryType(string aname)
    {
        for (var type = RaisedPetAccType.Hat; type <= RaisedPetAccType.Bowties; type++)
            if (type.ToString() == aname)
                return type;
        Log.Error("Accessory type not found");
        return RaisedPetAccType.None;
    }

    public RaisedPetAccessory? GetAccessory(RaisedPetAccType atype) => GetAccessory(atype.ToString());

    public RaisedPetAccessory? GetAccessory(string atype) =>
        Accessories == null ? null : Array.Find(Accessories, accessory => accessory.Type == atype);

    public static string GetAccessoryGeometry(RaisedPetAccessory? ac) => ac?.Address ?? "";

    public string GetAccessoryGeometry(RaisedPetAccType atype) => GetAccessoryGeometry(GetAccessory(atype));

    public string GetAccessoryGeometry(string atype) => GetAccessoryGeometry(GetAccessory(atype));

    public static string GetAccessoryTexture(RaisedPetAccessory? ac) => ac?.Texture ?? "";

    public string GetAccessoryTexture(RaisedPetAccType atype) => GetAccessoryTexture(GetAccessory(atype));

    public string GetAccessoryTexture(string atype) => GetAccessoryTexture(GetAccessory(atype));

    /// <summary>0 for nothing.</summary>
    public static int GetAccessoryItemID(RaisedPetAccessory? ac) => ac?.ItemID ?? 0;

    public int GetAccessoryItemID(RaisedPetAccType atype) => GetAccessoryItemID(GetAccessory(atype));

    public void SetAccessory(RaisedPetAccType atype, string geo, string? tex, int itemID) =>
        SetAccessory(atype.ToString(), geo, tex, itemID);

    public void SetAccessory(string atype, string geo, string? tex, int itemID)
    {
        var accessory = GetAccessory(atype);
        if (accessory == null)
            Accessories = [.. Accessories ?? [], accessory = new RaisedPetAccessory { Type = atype }];
        accessory.Set(geo, tex, itemID);
    }

    public void RemoveAccessory(RaisedPetAccType atype) => RemoveAccessory(atype.ToString());

    public void RemoveAccessory(string atype) => GetAccessory(atype)?.Clear();

    /// <summary>For 0 it says whether there is room for more.</summary>
    public bool HasAccessory(int inItemID) =>
        Array.Exists(Enum.GetValues<RaisedPetAccType>(), type => GetAccessoryItemID(type) == inItemID);

    public void SetColors(Color[]? colorMap)
    {
        if (colorMap != null)
            Colors =
            [
                .. colorMap.Select(
                    (color, order) =>
                        new RaisedPetColor
                        {
                            Order = order,
                            Red = color.R,
                            Green = color.G,
                            Blue = color.B,
                        }
                ),
            ];
    }

    public Color GetColor(int id) =>
        Colors != null && id >= 0 && id < Colors.Length
            ? new Color(Colors[id].Red, Colors[id].Green, Colors[id].Blue)
            : Color.White;
}
