namespace DEZidaz.Store;

/// <summary>How an item is shown: by itself, or worn.</summary>
public enum StorePreviewCategory
{
    None,
    Normal3D,
    Avatar,
    RaisedPet,
}
