/*
 * Gives callers access to the text, images and colors of a widget whose graphics may be missing.
 * Getters go through Read and setters through Write, which replace a null reference with an error
 * log instead of an exception. Colors then pass through Paint, which updates the graphic and its
 * recorded GraphicState together; the sprite setter does the same for sprites. LookLike builds on
 * these properties to copy one widget tree onto another.
 */
namespace DEZidaz;

/// <summary>Content of a widget: text, images and colors. New values also become the originals to which effects return.</summary>
public partial class UIWidget
{
    public virtual string pText
    {
        get => Read(_Text, "Text", text => text.Content, "");
        set => Write(_Text, "Text", text => text.Content = value);
    }

    public Color pTextColor
    {
        get => Read(_Text, "Text", text => text.Color, Color.White);
        set => Write(_Text, "Text", text => Paint(text, value));
    }

    public Sprite? pSprite
    {
        get => Read(_Background, "Background", image => image.Sprite, null);
        set => Write(_Background, "Background", image =>
            {
                // Without the stored original, the end of a sprite effect would bring back the
                // previous sprite. An image with no recorded state just changes.
                image.Sprite = value;
                if (FindGraphicState(image) is { } state)
                    state.pOriginalSprite = value;
            });
    }

    public Color pColor
    {
        get => Read(_Background, "Background", image => image.Color, Color.White);
        set => Write(_Background, "Background", image => Paint(image, value));
    }

    public float pAlpha
    {
        get => Read(_Background, "Background", image => image.Color.A, 1);
        // Only alpha changes: setting 0.5 on (1, 0, 0, 1) paints (1, 0, 0, 0.5).
        set => Write(_Background, "Background", image => Paint(image, image.Color.WithAlpha(value)));
    }

    public Texture? pTexture
    {
        get => Read(_RawImageBackground, "RawImageBackground", image => image.Texture, null);
        set => Write(_RawImageBackground, "RawImageBackground", image => image.Texture = value);
    }

    public Color pTextureColor
    {
        get => Read(_RawImageBackground, "RawImageBackground", image => image.Color, Color.White);
        set => Write(_RawImageBackground, "RawImageBackground", image => Paint(image, value));
    }

    /// <summary>True if hit tests can find the widget.</summary>
    public bool pCanReceiveInput
    {
        get => Read(mRaycastCaptureGraphic, "RaycastCaptureGraphic", area => area.IsTarget, false);
        set => Write(mRaycastCaptureGraphic, "RaycastCaptureGraphic", area => area.IsTarget = value);
    }

    /// <summary>Copies texts, images, colors and state from another instance of the same template, including child widgets.</summary>
    public virtual void LookLike(UIWidget other)
    {
        pData = null;
        pState = other.pState;
        // Both sides must have the graphic. Otherwise the getter would log an error and return its
        // default, and an empty string would overwrite this widget's text.
        if (_Text != null && other._Text != null)
        {
            pText = other.pText;
            pTextColor = other.pTextColor;
        }
        if (_Background != null && other._Background != null)
        {
            pSprite = other.pSprite;
            pColor = other.pColor;
        }
        if (_RawImageBackground != null && other._RawImageBackground != null)
        {
            pTexture = other.pTexture;
            pTextureColor = other.pTextureColor;
        }
        // Pairs children by name at the same level, then recurses. The first match wins, and a
        // child without a counterpart keeps its content.
        foreach (var widget in mChildWidgets)
            if (other.mChildWidgets.Find(candidate => candidate.Name == widget.Name) is { } model)
                widget.LookLike(model);
    }

    public void SetTextByID(int id, string defaultText) => pText = StringTable.GetStringData(id, defaultText);

    /// <summary>
    /// Shared by all color setters, so that Animate, which fades back to pOriginalColor, ends on
    /// the new color.
    /// </summary>
    private void Paint(Graphic graphic, Color color)
    {
        graphic.Color = color;
        if (FindGraphicState(graphic) is { } state)
            state.pOriginalColor = color;
    }

    /// <summary>
    /// The name serves only the log message; the caller picks the fallback, such as white or an
    /// alpha of 1.
    /// </summary>
    private static TValue Read<TGraphic, TValue>(
        TGraphic? graphic,
        string name,
        Func<TGraphic, TValue> read,
        TValue otherwise
    )
        where TGraphic : Graphic
    {
        if (graphic != null)
            return read(graphic);
        ZVDebug.LogError(name + " is not set. Default value returned");
        return otherwise;
    }

    /// <summary>
    /// For a null graphic the value is dropped, not kept for later.
    /// </summary>
    private static void Write<TGraphic>(TGraphic? graphic, string name, Action<TGraphic> write)
        where TGraphic : Graphic
    {
        if (graphic != null)
            write(graphic);
        else
            ZVDebug.LogError(name + " is not set");
    }
}
