namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>A brush, a crayon or a bucket. What it leaves is white on nothing; what the bucket pours is black.</summary>
[SceneRecord]
public class ColorToolData : ColorTool
{
    /// <summary>Against the size of its mark.</summary>
    public float _FreePaintBrushSize = 1;

    /// <summary>The point that touches the page, such as the tip of a brush; as fractions of the picture.</summary>
    public Vector2 _CursorPivot = new(.5f);

    /// <summary>On the shelf: the tool, and the part of it that shows the colour.</summary>
    public Sprite? _IconTexture;
    public Sprite? _IconMask;
}
