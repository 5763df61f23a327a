namespace Zidaz;

/// <summary>Shows a sprite, or a plain color if none is set.</summary>
public class Image : Graphic
{
    public Sprite? Sprite
    {
        get;
        set => Change(ref field, value);
    }

    public ImageKind Kind
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Preserves the aspect ratio of the sprite within the rectangle.</summary>
    public bool KeepAspect
    {
        get;
        set => Change(ref field, value);
    }

    public FillDirection FillDirection
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Visible fraction of a filled image (a progress bar, for example), clamped to 0..1.</summary>
    public float FillAmount
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0, 1));
    } = 1;

    private protected override float ShownPart => FillAmount;

    private protected override int ShownVersion => Sprite == null ? -1 : Sprite.Texture?.Version ?? 0;

    protected internal override void Draw(CanvasBrush brush)
    {
        var area = Rect.Rect;
        if (Kind != ImageKind.Filled || FillAmount >= 1)
        {
            DrawWhole(brush, area);
        }
        else if (
            FillAmount > 0
            && Sprite != null
            && Sprite.Border != default
            && FillDirection < FillDirection.Clockwise
        )
        {
            // A nine-slice progress bar keeps its round ends at any length.
            brush.DrawSliced(Sprite, PartOf(area));
        }
        else if (FillAmount > 0)
        {
            brush.Push();
            if (FillDirection < FillDirection.Clockwise)
                brush.Clip(PartOf(area));
            else
                brush.ClipPie(area, FillAmount, FillDirection == FillDirection.Clockwise);
            DrawWhole(brush, area);
            brush.Pop();
        }
    }

    private void DrawWhole(CanvasBrush brush, Rect area)
    {
        if (Sprite == null)
            brush.Fill(area);
        else if (Kind == ImageKind.Tiled)
            brush.DrawTiled(Sprite, area);
        else if (Kind != ImageKind.Plain && Sprite.Border != default)
            brush.DrawSliced(Sprite, area);
        else
            brush.Draw(Sprite, KeepAspect ? Fit(area, Sprite.Size) : area);
    }

    internal static Rect Fit(Rect area, Vector2 size)
    {
        if (size.X <= 0 || size.Y <= 0)
            return area;
        var fitted = size * Math.Min(area.Width / size.X, area.Height / size.Y);
        return new Rect(
            area.X + (area.Width - fitted.X) / 2,
            area.Y + (area.Height - fitted.Y) / 2,
            fitted.X,
            fitted.Y
        );
    }

    private Rect PartOf(Rect area)
    {
        // At least as wide as both round ends of the progress bar.
        var ends = Sprite == null ? default : Sprite.Border;
        var width = Math.Min(Math.Max(area.Width * FillAmount, ends.X + ends.Z), area.Width);
        var height = Math.Min(Math.Max(area.Height * FillAmount, ends.Y + ends.W), area.Height);
        return FillDirection switch
        {
            FillDirection.Left => area with { Width = width },
            FillDirection.Right => area with { X = area.Right - width, Width = width },
            FillDirection.Bottom => area with { Height = height },
            _ => area with { Y = area.Top - height, Height = height },
        };
    }
}
