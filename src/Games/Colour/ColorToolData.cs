namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>A tool that paints with a colour: a brush, a crayon or the bucket.</summary>
[SceneRecord]
public class ColorToolData
{
    /// <summary>Pixels at the rim over which a brush fades.</summary>
    private const float Softness = 2;

    public bool _IsFreePaint;

    /// <summary>Pixels of the page.</summary>
    public int _FreePaintBrushSize = 26;

    /// <summary>How much of the paper a crayon leaves white; 0 for a brush.</summary>
    public float _Grain;

    public UIWidget _Button;

    /// <summary>The tool, and the part of it that shows the colour.</summary>
    public Sprite _CursorTexture, _CursorMask;
    public SoundClip? _NameVO;

    public PaintTool pTool => _IsFreePaint ? PaintTool.FREEPAINT : PaintTool.FLOODFILL;

    /// <summary>What one touch leaves: a round spot, or for the bucket one pixel that fills everything.</summary>
    public Bitmap MakeStamp(Color color)
    {
        if (!_IsFreePaint) return new Bitmap("Paint", 1, 1, true, color);
        var stamp = new Bitmap("Paint", _FreePaintBrushSize, _FreePaintBrushSize, false, color);
        var (middle, grains) = ((_FreePaintBrushSize - 1) / 2f, new Random(1));
        for (var y = 0; y < _FreePaintBrushSize; y++)
        {
            for (var x = 0; x < _FreePaintBrushSize; x++)
            {
                var rim = Math.Clamp((_FreePaintBrushSize / 2f - Vector2.Distance(new Vector2(x, y), new Vector2(middle))) / Softness, 0, 1);
                stamp.SetPixel(x, y, color.WithAlpha(grains.NextSingle() < _Grain ? 0 : rim * (1 - _Grain / 2)));
            }
        }
        stamp.SetBlendMode(BlendOp.USEALPHA, BlendOp.ADD, RepeatMode.STAMP);
        return stamp;
    }
}
