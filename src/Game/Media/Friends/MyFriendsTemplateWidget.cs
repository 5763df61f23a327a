namespace DEZidaz;

/// <summary>Widget for a land or a film in the friends' place, with a lock and an icon that is loaded from an archive.</summary>
public class MyFriendsTemplateWidget : UIWidget
{
    private UIWidget? m_Icon;
    private UIWidget? m_lock;
    private UIWidget? m_loading;
    private string mIconPath = "";

    public void LoadIcon(string path)
    {
        mIconPath = path;
        if (m_Icon == null || path.Length == 0)
            return;
        ShowIconLoading(true);
        ResourceManager.Load(
            path[..Math.Max(path.LastIndexOf('/'), 0)],
            Loaded<Archive>.Then(this, archive => OnIconArchiveLoaded(path, archive)),
            ResourceType.ASSET_BUNDLE
        );
    }

    public void ShowLock(bool isShown)
    {
        if (m_lock != null)
            m_lock.pVisible = isShown;
    }

    public void ShowIconLoading(bool isShown)
    {
        if (m_loading != null)
            m_loading.pVisible = isShown;
    }

    // The widget may have been given another icon in the meantime.
    private void OnIconArchiveLoaded(string path, Archive? archive)
    {
        if (archive == null || m_Icon == null || path != mIconPath)
            return;
        if (archive.Load<Texture>(mIconPath[(mIconPath.LastIndexOf('/') + 1)..]) is { } picture)
            m_Icon.pSprite = picture.ToSprite(new Vector2(.5f));
        ShowIconLoading(false);
    }
}
