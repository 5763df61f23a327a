namespace DEZidaz;

/// <summary>A widget with an icon that can change.</summary>
public class UIButton : UIWidget
{
    /// <summary>Icon of the button: an <see cref="Image"/> or a <see cref="RawImage"/>.</summary>
    public Graphic? _IconGraphic;

    public Sprite? pIconSprite
    {
        get => (_IconGraphic as Image)?.Sprite;
        set
        {
            if (_IconGraphic is not Image icon)
                return;
            icon.Sprite = value;
            if (FindGraphicState(icon) is { } state)
                state.pOriginalSprite = value;
        }
    }

    public Texture? pIconTexture
    {
        get => (_IconGraphic as RawImage)?.Texture;
        set
        {
            if (_IconGraphic is RawImage icon)
                icon.Texture = value;
        }
    }

    public override void LookLike(UIWidget other)
    {
        base.LookLike(other);
        if (other is UIButton button)
        {
            pIconSprite = button.pIconSprite;
            pIconTexture = button.pIconTexture;
        }
    }
}
