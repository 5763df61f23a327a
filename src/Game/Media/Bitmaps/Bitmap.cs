namespace DEZidaz.Graphics;

/// <summary>
/// Bitmap for the painting games: pixels in memory, onto which other bitmaps are drawn, and a texture that shows them after <see
/// cref="Apply(bool)"/>. The blend mode is a setting of the bitmap that is drawn, not of the target.
/// </summary>
public partial class Bitmap
{
    public Texture? _Texture;
    public string _Name = "";
    public int _Width;
    public int _Height;

    /// <summary>Pixels in rows from the bottom up: (x, y) has the index y * width + x.</summary>
    public Color[] _Colors = [];

    public BlendOp mAlphaBlendMode = BlendOp.REPLACE;
    public BlendOp mColorBlendMode = BlendOp.REPLACE;
    public RepeatMode mRepeatMode = RepeatMode.STAMP;
    public Color mConstant = Color.White;

    public Bitmap(string name, int width, int height, bool clear, Color clearColor)
    {
        _Name = name;
        _Width = width;
        _Height = height;
        _Colors = new Color[width * height];
        if (clear)
            Clear(clearColor);
    }

    public Bitmap(Texture? texture) => ChangeTexture(texture, true);

    public Bitmap(Texture? texture, bool clear, Color clearColor)
    {
        ChangeTexture(texture, true);
        if (!clear)
            return;
        Clear(clearColor);
        Apply(false);
    }

    /// <summary>Loads an image file of the device.</summary>
    public Bitmap(string fileName, int width, int height, bool loadPix)
    {
        _Texture = new Texture(width, height);
        LoadFromExtFile(fileName, loadPix);
    }

    public void ChangeTexture(Texture? texture, bool loadPix)
    {
        if (!Adopt(texture))
            return;
        ReloadPixels();
    }

    /// <summary>Like <see cref="ChangeTexture"/>, but reads the pixels only if <paramref name="loadPix"/> is true.</summary>
    public void ChangeTextureCorrect(Texture? texture, bool loadPix)
    {
        if (Adopt(texture) && loadPix)
            ReloadPixels();
    }

    public Texture? GetTexture() => _Texture;

    public void Apply() => Apply(false);

    public void Apply(bool updateMipLevels)
    {
        if (_Texture == null)
            return;
        var pixels = _Texture.Pixels;
        for (var i = 0; i < Math.Min(pixels.Length, _Colors.Length); i++)
            pixels[i] = _Colors[i];
        _Texture.Apply();
    }

    /// <summary>Copies only a part of the pixels to the texture. The rectangle may extend beyond the bitmap.</summary>
    public void Apply(Rect part)
    {
        if (_Texture == null)
            return;
        var left = Math.Max((int)part.Left, 0);
        var right = Math.Min((int)MathF.Ceiling(part.Right), _Width);
        var pixels = _Texture.Pixels;
        for (var y = Math.Max((int)part.Bottom, 0); y < Math.Min(part.Top, _Height); y++)
        for (var x = left; x < right; x++)
            pixels[y * _Width + x] = _Colors[y * _Width + x];
        _Texture.Apply();
    }

    public void ReloadPixels()
    {
        if (_Texture != null)
            _Colors = Read(_Texture);
    }

    /// <summary>Copies the pixels of another bitmap's texture, or those in its memory if it has no texture.</summary>
    public void LoadPixels(Bitmap other)
    {
        if (other._Texture != null)
            _Colors = Read(other._Texture);
        else if (other._Colors.Length > 0)
            _Colors = [.. other._Colors];
    }

    public void Clear(Color color) => Array.Fill(_Colors, color);

    /// <summary>Fills a rectangle, which must lie within the bitmap.</summary>
    public void ClearRect(Color color, Rect rect)
    {
        for (var row = 0; row < (int)rect.Height; row++)
            Array.Fill(_Colors, color, (int)(rect.X + (rect.Y + row) * _Width), (int)rect.Width);
    }

    public Color GetPixel(int x, int y) => _Colors[x + y * _Width];

    public void SetPixel(int x, int y, Color color) => _Colors[x + y * _Width] = color;

    public void SetBlendMode(BlendOp colorOp, BlendOp alphaOp, RepeatMode repeatMode)
    {
        mColorBlendMode = colorOp;
        mAlphaBlendMode = alphaOp;
        mRepeatMode = repeatMode;
    }

    public void SetConstant(Color color) => mConstant = color;

    public void FlipUpDown() => FlipUpDown(default);

    /// <summary>Flips a part of the bitmap upside down; everything around it becomes transparent.</summary>
    public void FlipUpDown(Rect rect)
    {
        var x = (int)rect.X;
        var y = (int)rect.Y;
        var width = rect.Width == 0 ? _Width : (int)rect.Width;
        var height = rect.Height == 0 ? _Height : (int)rect.Height;
        if (x + width > _Width || y + height > _Height)
        {
            ZVDebug.LogError("Bitmap Flip out of range ");
            return;
        }
        var flipped = new Color[_Width * _Height];
        for (var row = 0; row < height; row++)
            Array.Copy(_Colors, x + (y + row) * _Width, flipped, x + (y + height - 1 - row) * _Width, width);
        _Colors = flipped;
    }

    /// <summary>Loads a PNG or JPEG file from one of the game's own folders.</summary>
    public void LoadFromExtFile(string fileName, bool loadPix)
    {
        if (Texture.Decode(fileName, Files.ReadBytes(fileName)) is not { } picture)
            return;
        picture.Name = _Texture == null ? "" : _Texture.Name;
        ChangeTexture(picture, loadPix);
        picture.Name = fileName;
    }

    /// <summary>Saves the texture as a PNG file. Pixels that haven't been applied are missing from it.</summary>
    public void SaveToExtFile(string fileName)
    {
        if (_Texture != null)
            Files.Write(fileName, _Texture.EncodePng());
    }

    private static Color[] Read(Texture texture)
    {
        var pixels = (texture is CameraTexture picture ? picture.Read() : texture).Pixels;
        var colors = new Color[pixels.Length];
        for (var i = 0; i < colors.Length; i++)
            colors[i] = pixels[i];
        return colors;
    }

    private bool Adopt(Texture? texture)
    {
        if (texture == null)
        {
            ZVDebug.LogError("!!!!!!!GrBitmap texture should not be null !!!");
            return false;
        }
        _Texture = texture;
        _Name = texture.Name;
        _Width = texture.Width;
        _Height = texture.Height;
        return true;
    }

    /// <summary>Position of a pixel.</summary>
    public record struct Point(int x, int y);
}
