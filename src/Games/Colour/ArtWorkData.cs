namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>
/// A page that a child colors: its paint, its stickers and the finished picture. It is saved as two images in one slot of the child's
/// drawings: the picture for the gallery, and the paint alone, with which the child can go on.
/// </summary>
public class ArtWorkData
{
    public const string ART_TYPE_COLORING = "Color (Coloring Book)";

    /// <summary>Photos are drawn behind a frame, stickers in front of it.</summary>
    public const string ART_TYPE_PHOTOFRAME = "Photo";
    public const string ART_TYPE_CARD = "Card";
    public const string ART_TYPE_DECAL = "Decal";
    public const string ART_TYPE_BORDER = "Border";
    public const string ART_TYPE_PATTERN = "Pattern";
    public const string ART_TYPE_PHRASES = "Phrase";

    private const string Shown = ImageData.IMAGE_TYPE_DRAWING;
    private const string Paint = ImageData.IMAGE_TYPE_DRAWING_COLOR;

    public string mArtType = ART_TYPE_COLORING;

    /// <summary>Address of the page. Without one there is nothing to save.</summary>
    public string mTemplateTextureName = "";
    public string mPhotoFrameMaskName = "";
    public string mPhotoPosMaskName = "";
    public string mBorderTextureName = "";
    public Bitmap? mCanvasBMP;
    public Texture? mFinalTexture;

    /// <summary>In drawing order: later ones are on top.</summary>
    public List<ArtDecalData> mDecals = [];

    public static void DeleteSlot(int slot)
    {
        ImageData.DeleteImage(Shown, slot, null);
        ImageData.DeleteImage(Paint, slot, null);
    }

    public ArtDecalData AddDecal(Texture texture, Vector2 position, Vector2 size) =>
        AddDecal(texture, new Rect(position.X, position.Y, size.X, size.Y), true);

    /// <summary>Adds a sticker on top of all others, or below them.</summary>
    public ArtDecalData AddDecal(Texture texture, Rect rect, bool append)
    {
        var decal = new ArtDecalData { mRect = rect };
        decal.ChangeTexture(texture);
        mDecals.Insert(append ? mDecals.Count : 0, decal);
        return decal;
    }

    /// <summary>Takes the topmost sticker under a point off the page.</summary>
    public ArtDecalData? Pickup(float x, float y)
    {
        var decal = mDecals.FindLast(one => one.Covers(new Vector2(x, y)));
        if (decal != null)
            mDecals.Remove(decal);
        return decal;
    }

    /// <param name="mask">Mask of a photo frame: photos are cut off outside it.</param>
    public void RegenerateDecalLayer(Bitmap layer, string artType, Bitmap? mask)
    {
        layer.Clear(Color.Clear);
        mask?.SetBlendMode(BlendOp.NONE, BlendOp.MULTIPLY, RepeatMode.STAMP);
        var frame = artType == ART_TYPE_PHOTOFRAME ? mask : null;
        for (var i = 0; i < mDecals.Count; i++)
        {
            mDecals[i].DoStamp(layer);
            var isLastPhoto = mDecals[i].IsPhoto() && (i == mDecals.Count - 1 || !mDecals[i + 1].IsPhoto());
            if (isLastPhoto)
                frame?.BlitTo(layer, 0, 0);
        }
        layer.Apply();
    }

    /// <summary>Replaces the photo at a point by another.</summary>
    public ArtDecalData? FindAndReplacePhoto(Vector2 position, Texture texture)
    {
        var photo = mDecals.Find(decal => decal.IsPhoto() && decal.mRect.Contains(position));
        photo?.ChangeTexture(texture);
        return photo;
    }

    public void ClearAll() => mDecals.Clear();

    /// <summary>Resets the data for another page.</summary>
    public void ClearData()
    {
        ClearAll();
        mPhotoFrameMaskName = "";
        mPhotoPosMaskName = "";
        mTemplateTextureName = "";
    }

    /// <summary>True while an earlier save or deletion of the slot is still running.</summary>
    public static bool IsBusy(int slot) => ImageData.IsBusy(Shown, slot) || ImageData.IsBusy(Paint, slot);

    /// <summary>
    /// Saves both images at once, so that neither is missing if the game is killed. Reports whether the server has them. Not allowed while
    /// the slot is busy.
    /// </summary>
    public void SaveData(int slot, Action<bool> onSaved)
    {
        if (mTemplateTextureName.Length == 0)
        {
            DeleteSlot(slot);
            return;
        }
        ImageDataDecal[]? decals = mDecals.Count == 0 ? null : [.. mDecals.Select(Store)];
        var final = mFinalTexture!;
        var left = 2;
        var areSaved = true;
        Save(Paint, slot, mCanvasBMP!.GetTexture()!, decals, OnAnswer);
        Save(Shown, slot, final, null, isSaved =>
        {
            StageObject.Destroy(final);
            OnAnswer(isSaved);
        });

        void OnAnswer(bool isSaved)
        {
            areSaved &= isSaved;
            if (--left == 0)
                onSaved(areSaved);
        }
    }

    /// <summary>
    /// Loads paint and stickers back onto the canvas. Returns false if the slot is empty; otherwise reports later whether they could be
    /// loaded.
    /// </summary>
    public bool LoadData(int slot, Bitmap canvasBitmap, Action<bool> onLoaded)
    {
        ClearData();
        mCanvasBMP = canvasBitmap;
        if (ImageData.GetSlotState(Paint, slot) is ImageData.SlotState.FREE or ImageData.SlotState.DELETE_PENDING)
            return false;
        ImageData.LoadImage(Paint, slot, result =>
        {
            var isThere = result.pImage != null;
            if (isThere)
                Restore(ImageData.GetImage(Paint, slot)!, result.pImage!, canvasBitmap);
            onLoaded(isThere);
        });
        return true;
    }

    private static ImageDataDecal Store(ArtDecalData decal)
    {
        var stored = new ImageDataDecal { Position = new ImageDataDecalPosition() };
        decal.SaveData(stored);
        return stored;
    }

    private void Save(string type, int slot, Texture picture, ImageDataDecal[]? decals, Action<bool> onSaved)
    {
        if (ImageData.GetImageList(type) is not { } slots)
            return;
        var record = slots[slot] ??= new ImageDataInstance { mType = type, mSlotIndex = slot };
        record.TemplateName = mTemplateTextureName;
        record.SubType = mArtType;
        record.Decal = decals;
        record.Border = mBorderTextureName;
        record.PhotoFrame = mPhotoPosMaskName;
        record.PhotoFrameMask = mPhotoFrameMaskName;
        ImageData.SaveImage(type, slot, picture, result => onSaved(result.pSuccess));
    }

    private void Restore(ImageDataInstance stored, Texture paint, Bitmap canvas)
    {
        mTemplateTextureName = stored.TemplateName ?? "";
        mArtType = stored.SubType ?? ART_TYPE_COLORING;
        mBorderTextureName = stored.Border ?? "";
        mPhotoPosMaskName = stored.PhotoFrame ?? "";
        mPhotoFrameMaskName = stored.PhotoFrameMask ?? "";
        // Another device may have painted on a larger or smaller page.
        var scale = canvas._Width / (float)paint.Width;
        canvas.LoadPixels(
            new Bitmap(scale == 1 ? paint : Utilities.ScaleTexture(paint, canvas._Width, canvas._Height))
        );
        canvas.Apply();
        foreach (var one in stored.Decal ?? [])
        {
            var texture = Library.Load<Sprite>("pictures/words/" + one.Name)?.Texture;
            if (one.Position == null || texture == null)
                continue;
            var decal = new ArtDecalData { mTexture = texture };
            decal.LoadData(one);
            decal.mRect = new Rect(
                decal.mRect.X * scale,
                decal.mRect.Y * scale,
                decal.mRect.Width * scale,
                decal.mRect.Height * scale
            );
            mDecals.Add(decal);
        }
    }
}
