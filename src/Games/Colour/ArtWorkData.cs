namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;
using DEZidaz.ImageData;

/// <summary>
/// A page that a child colours: its paint, its stickers and the finished picture. It lies in a slot of the child's drawings as two pictures: what the
/// gallery shows, and the paint alone, with which the child can go on.
/// </summary>
public class ArtWorkData
{
    public const string ART_TYPE_COLORING = "Color (Coloring Book)";

    private const string Shown = ImageData.IMAGE_TYPE_DRAWING, Paint = ImageData.IMAGE_TYPE_DRAWING_COLOR;

    public string mTemplateTextureName = "";
    public Bitmap? mCanvasBMP;
    public Texture? mFinalTexture;

    /// <summary>Later ones lie on top.</summary>
    public List<ArtDecalData> mDecals = [];

    public static void DeleteSlot(int slot)
    {
        ImageData.DeleteImage(Shown, slot, null);
        ImageData.DeleteImage(Paint, slot, null);
    }

    public ArtDecalData AddDecal(Texture texture, Rect rect)
    {
        var decal = new ArtDecalData { mRect = rect };
        decal.ChangeTexture(texture);
        mDecals.Add(decal);
        return decal;
    }

    /// <summary>Takes the topmost sticker under a point off the page.</summary>
    public ArtDecalData? Pickup(Vector2 point)
    {
        var decal = mDecals.FindLast(one => one.Covers(point));
        if (decal != null) mDecals.Remove(decal);
        return decal;
    }

    public void RegenerateDecalLayer(Bitmap layer)
    {
        layer.Clear(Color.Clear);
        foreach (var decal in mDecals) decal.DoStamp(layer);
        layer.Apply();
    }

    /// <summary>One picture after the other, as each takes a moment; tells whether both have arrived at home. False at once while an earlier save is under way.</summary>
    public bool SaveData(int slot, Action<bool> onSaved)
    {
        if (IsBusy(Shown, slot) || IsBusy(Paint, slot)) return false;
        ImageDataDecal[]? decals = mDecals.Count == 0 ? null : [.. mDecals.Select(decal => decal.SaveData())];
        var (name, final, paint) = (mTemplateTextureName, mFinalTexture!, mCanvasBMP!.GetTexture()!);
        Save(Shown, slot, final, name, null, isShownSaved =>
        {
            StageObject.Destroy(final);
            // The child may paint on meanwhile: what is newer is kept a moment later.
            Save(Paint, slot, paint, name, decals, isSaved => onSaved(isSaved && isShownSaved));
        });
        return true;
    }

    /// <summary>Brings paint and stickers back onto the canvas; tells whether there were any.</summary>
    public void LoadData(int slot, Action<bool> onLoaded) => ImageData.LoadImage(Paint, slot, result =>
    {
        var paint = result.pImage;
        if (paint == null || mCanvasBMP == null || paint.Width != mCanvasBMP._Width || paint.Height != mCanvasBMP._Height)
        {
            onLoaded(false);
            return;
        }
        mCanvasBMP.LoadPixels(new Bitmap(paint));
        mCanvasBMP.Apply();
        mDecals.Clear();
        foreach (var stored in ImageData.GetImage(Paint, slot)?.Decal ?? [])
        {
            var texture = Library.Load<Sprite>("pictures/words/" + stored.Name)?.Texture;
            if (stored.Position == null || texture == null) continue;
            var decal = new ArtDecalData { mTexture = texture };
            decal.LoadData(stored);
            mDecals.Add(decal);
        }
        onLoaded(true);
    });

    private static void Save(string type, int slot, Texture picture, string name, ImageDataDecal[]? decals, Action<bool> onSaved)
    {
        if (ImageData.GetImageList(type) is not { } slots) return;
        var record = slots[slot] ??= new ImageDataInstance { mType = type, mSlotIndex = slot };
        (record.TemplateName, record.SubType, record.Decal) = (name, ART_TYPE_COLORING, decals);
        ImageData.SaveImage(type, slot, picture, result => onSaved(result.pSuccess));
    }

    private static bool IsBusy(string type, int slot) => ImageData.GetSlotState(type, slot) is ImageData.SlotState.SAVE_PENDING or ImageData.SlotState.DELETE_PENDING;
}
