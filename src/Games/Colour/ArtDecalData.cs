namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>A sticker on a page. Its position is in pixels of the page, from the lower left corner.</summary>
public class ArtDecalData
{
    /// <summary>Hit test: pixels with a lower alpha can't be tapped.</summary>
    private const float Seen = .01f;

    public Rect mRect;

    /// <summary>Name of the picture; "album/name" for a photo.</summary>
    public string mTextureName = "";
    public Texture? mTexture;

    private Bitmap? mStamp;

    public static bool IsNamePhoto(string name) => name.Split('/').Length == 2;

    public bool IsPhoto() => IsNamePhoto(mTextureName);

    public void ChangeTexture(Texture texture)
    {
        mTexture = texture;
        mTextureName = texture.Name;
        mStamp = null;
    }

    public ArtDecalData Copy() => (ArtDecalData)MemberwiseClone();

    /// <summary>Draws the sticker onto a layer.</summary>
    public void DoStamp(Bitmap layer)
    {
        if (mTexture == null || mRect.Width < 1 || mRect.Height < 1)
            return;
        if (mStamp == null || mStamp._Width != (int)mRect.Width || mStamp._Height != (int)mRect.Height)
            mStamp = new Bitmap(Utilities.ScaleTexture(mTexture, (int)mRect.Width, (int)mRect.Height));
        mStamp.SetBlendMode(BlendOp.USEALPHA, BlendOp.ADD, RepeatMode.STAMP);
        mStamp.BlitTo(layer, (int)mRect.X, (int)mRect.Y);
    }

    /// <summary>Hit test by pixel: true if the picture itself, and not only its rectangle, lies under a point.</summary>
    public bool Covers(Vector2 point) =>
        mRect.Contains(point) && GetPixelAlpha(point.X - mRect.X, point.Y - mRect.Y) > Seen;

    /// <summary>Alpha of the picture at a point relative to its lower left corner.</summary>
    public float GetPixelAlpha(float x, float y) =>
        mTexture == null
            ? 0
            : mTexture.GetPixel((int)(x / mRect.Width * mTexture.Width), (int)(y / mRect.Height * mTexture.Height)).A;

    public void LoadData(ImageDataDecal decal)
    {
        mRect = new Rect(decal.Position!.X, decal.Position.Y, decal.Width, decal.Height);
        mTextureName = decal.Name ?? "";
    }

    public void SaveData(ImageDataDecal decal)
    {
        decal.Name = mTextureName;
        decal.Width = (int)mRect.Width;
        decal.Height = (int)mRect.Height;
        decal.Position!.X = (int)mRect.X;
        decal.Position.Y = (int)mRect.Y;
    }
}
