namespace DEZidaz.Pet;

/// <summary>
/// Tab of the pets' wardrobe: accessory type, item categories, and the pet's rotation while the tab is open.
/// </summary>
[SceneRecord]
public class AccesoryTypeTabInfo
{
    public RaisedPetAccType _AccesoryType = RaisedPetAccType.Hat;
    public int[] _CategoryIDs = [];
    public UIWidget _Item;
    public Vector3 _Rotation;

    /// <summary>Voice-over that points to Bruno's shop, if the child owns no such items.</summary>
    public SoundClip? _ShopVO;
}
