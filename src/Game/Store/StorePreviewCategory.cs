namespace DEZidaz.Store;

/// <summary>How an item is previewed: by itself, or worn by the avatar or a pet.</summary>
public enum StorePreviewCategory
{
    None,
    Normal3D,
    Avatar,
    RaisedPet,
}
