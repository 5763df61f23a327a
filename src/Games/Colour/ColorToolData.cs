namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>
/// Settings of a painting tool: a brush, a crayon or a bucket. A brush's mask is white on transparent, a bucket's is black.
/// </summary>
[SceneRecord]
public class ColorToolData : ColorTool
{
    /// <summary>Scale of the brush relative to its mask.</summary>
    public float _FreePaintBrushSize = 1;

    /// <summary>Hot spot of the cursor, such as the tip of a brush, as a fraction of its picture.</summary>
    public Vector2 _CursorPivot = new(.5f);

    /// <summary>Picture of the tool on the shelf.</summary>
    public Sprite? _IconTexture;

    /// <summary>The part of that picture that shows the color.</summary>
    public Sprite? _IconMask;
}
