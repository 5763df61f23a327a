namespace ZVQMiniGames;

/// <summary>Sticker with a picture and a word, which can be picked up and placed in a scene.</summary>
public class Sticker : Component
{
    public TextMesh? m_Text;
    public Renderer? m_Image;
    public Renderer? m_Highlight;
    public ObjectClickable? m_ObjectClickable;
    public Collider? m_Collider;

    public string pText
    {
        get => m_Text == null ? "" : m_Text.Content;
        set
        {
            if (m_Text != null)
                m_Text.Content = value;
        }
    }

    public Texture? pTexture
    {
        get =>
            m_Image is SpriteRenderer picture
                ? picture.Sprite.OrNull()?.Texture
                : m_Image.OrNull()?.Material.OrNull()?.MainTexture;
        set => SetTexture(m_Image, value);
    }

    public bool pTextVisible
    {
        get => IsVisible(m_Text);
        set => Show(m_Text, value);
    }
    public bool pImageVisible
    {
        get => IsVisible(m_Image);
        set => Show(m_Image, value);
    }

    /// <summary>The sticker from which this one was taken.</summary>
    public Sticker? pParentSticker { get; set; }

    public void SetStickerInfo(string text, Texture? texture, SoundClip? hoverClip)
    {
        pText = text;
        if (texture != null)
            pTexture = texture;
        else
            SetImageVisibility(false);
        if (m_ObjectClickable == null)
            return;
        m_ObjectClickable._RolloverSound ??= new Sound();
        m_ObjectClickable._RolloverSound._AudioClip = hoverClip;
        // In the pool for speech, it doesn't talk over other voice-overs.
        m_ObjectClickable._RolloverSound._Settings._Pool = Speech.Pool;
    }

    public void ShowHighlight(bool isShown, Texture? texture)
    {
        Show(m_Highlight, isShown);
        SetTexture(m_Highlight, texture);
    }

    public void SetImageVisibility(bool isVisible) => Show(m_Image, isVisible);

    public void EnableInput(bool isEnabled)
    {
        if (m_Collider != null)
            m_Collider.Enabled = isEnabled;
    }

    private static bool IsVisible(Renderer? renderer) => renderer != null && renderer.Enabled;

    private static void Show(Renderer? renderer, bool isVisible)
    {
        if (renderer != null)
            renderer.Enabled = isVisible;
    }

    /// <summary>Sets the texture of a renderer. The longer side of a sprite becomes one unit long, whatever the picture.</summary>
    private static void SetTexture(Renderer? renderer, Texture? texture)
    {
        if (renderer is SpriteRenderer picture)
        {
            picture.Sprite =
                texture == null
                    ? null
                    : Sprite.Create(
                        texture,
                        new Rect(0, 0, texture.Width, texture.Height),
                        new Vector2(.5f),
                        Math.Max(texture.Width, texture.Height)
                    );
            return;
        }
        if (renderer.OrNull()?.Material.OrNull() is { } material)
            material.MainTexture = texture;
    }
}
