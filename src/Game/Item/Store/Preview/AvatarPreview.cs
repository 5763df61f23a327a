namespace DEZidaz.Store;

/// <summary>The child's own figure, trying things on.</summary>
public class AvatarPreview : Component
{
    public Transform _Marker;

    public SceneObject? pPreviewAvatar { get; private set; }

    public void ShowPreview(StorePreviewPage page) { }

    public void Reset() { }

    public void OnPurchaseItem(int itemID) { }

    public void ProcessStoreExit() { }
}
