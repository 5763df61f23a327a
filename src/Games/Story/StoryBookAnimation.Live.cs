namespace ZVQMiniGames.RetellStory.Storybook;

/// <summary>Animated pages: a camera renders a small scene to a texture, which the page shows.</summary>
public partial class StoryBookAnimation
{
    private const int LiveWidth = 800;
    private const int LiveHeight = 600;

    /// <summary>Attribute of the book for the archive with its animated pages, and attribute of a page for its template there.</summary>
    public string m_BundleAttributeKey = "BundleName";
    public string m_AnimatedPageTemplateAttributeKey = "PrefabName";

    /// <summary>Parent of the animated scenes whose pages aren't visible.</summary>
    public SceneObject? m_AnimatedPageContainer;
    public Vector3 m_AnimatedPageScale = new(1, 1.15f, 1);

    /// <summary>Cameras that render the animated scenes, one for each leaf. The scene is attached to the camera's parent.</summary>
    public Camera? m_Page1LiveShotCamera;
    public Camera? m_Page2LiveShotCamera;

    /// <summary>Forwards taps on the open page to the things in its scene.</summary>
    public ObjectRenderTextureClickable? m_ObjectRenderTextureClickable;

    public void SetRenderTextureCamera(Camera? camera)
    {
        if (m_ObjectRenderTextureClickable != null)
            m_ObjectRenderTextureClickable.SetRenderTextureCamera(camera);
    }

    public void CreateAnimatedPage(Template template, int page, SceneObject parent)
    {
        var live = template.Copy(parent);
        live.Active = false;
        live.Transform.LocalScale = m_AnimatedPageScale;
        mPageData[page]._AnimatedPageObject = live;
        mPageData[page]._Parent = parent;
    }

    /// <summary>Texture for the picture of a page: a render target if the page is animated, otherwise its still picture.</summary>
    public Texture? GetTexture(int page, bool isLeftPage)
    {
        if (page >= mPageData.Length)
            return null;
        var camera = isLeftPage ? m_Page1LiveShotCamera : m_Page2LiveShotCamera;
        if (camera == null)
            return mPageData[page]._texture;
        camera.Enabled = mPageData[page].ActivatePageObject(camera.Owner.Parent!);
        if (!camera.Enabled)
            return mPageData[page]._texture;
        // The open page goes on while it is turned: a sun that has set stays down.
        if (page != mPageNum)
            mPageData[page].RestartAnimatedPage();
        if (camera.Target == null)
            camera.Target = new CameraTexture(LiveWidth, LiveHeight);
        return camera.Target;
    }

    /// <summary>Loads the archive with the animated pages before the book. Without it, the pages show still pictures.</summary>
    private void LoadLivePages(Question book, Action next)
    {
        var archive = book.GetAttribute(m_BundleAttributeKey) ?? "";
        if (archive.Length == 0)
        {
            next();
            return;
        }
        ResourceManager.Load("data/" + archive, Loaded<object>.Then(this, _ => next()), ResourceType.NONE);
    }

    private void CreateLivePages(DEZidaz.Content.Base[] sources)
    {
        var archive = mQuestion!.GetAttribute(m_BundleAttributeKey) ?? "";
        if (archive.Length == 0 || m_AnimatedPageContainer == null)
            return;
        for (var page = 0; page < sources.Length; page++)
            if (
                sources[page].GetAttribute(m_AnimatedPageTemplateAttributeKey) is { Length: > 0 } name
                && ResourceManager.LoadAssetFromBundle("data/" + archive, name, typeof(Template)) is Template template
            )
                CreateAnimatedPage(template, page, m_AnimatedPageContainer);
    }
}
