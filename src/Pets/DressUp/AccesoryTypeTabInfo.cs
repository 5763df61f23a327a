namespace DEZidaz.Pet;

/// <summary>A tab of the pets' wardrobe, and how the pet turns to show what is chosen there.</summary>
[SceneRecord]
public class AccesoryTypeTabInfo
{
    public RaisedPetAccType _AccesoryType = RaisedPetAccType.Hat;
    public int[] _CategoryIDs = [];
    public UIWidget _Item;
    public Vector3 _Rotation;

    /// <summary>Bruno has such things; said while the child has none.</summary>
    public SoundClip? _ShopVO;
}
