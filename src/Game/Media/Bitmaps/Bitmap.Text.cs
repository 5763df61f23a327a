/*
 * InitializeTextRenderer must bind a camera and a text object before RenderText has any effect,
 * and ReleaseTextRenderer unbinds them. Each RenderText draws into the camera's target, copies
 * that picture to the texture and, if asked, reloads the pixels from there. The text object is
 * active only while it is drawn.
 */
namespace DEZidaz.Graphics;

/// <summary>Text rendering: a camera that sees only one text draws it into the bitmap.</summary>
public partial class Bitmap
{
    public Transform? mTextRenderCamera;
    public Transform? mTextRenderObject;

    /// <summary>True if the camera's render texture was created here.</summary>
    public bool mOwnRenderTexture;

    public void InitializeTextRenderer(Transform? textCamera, Transform textObject)
    {
        // Without a camera, an earlier binding stays in place.
        if (textCamera == null || textCamera.Get<Camera>() is not { } camera)
            return;
        mOwnRenderTexture = false;
        mTextRenderCamera = textCamera;
        mTextRenderObject = textObject;
        textCamera.Owner.Active = false;
        if (camera.Target == null)
        {
            camera.Target = new CameraTexture(_Width, _Height);
            mOwnRenderTexture = true;
        }
        else if (camera.Target.Width != _Width || camera.Target.Height != _Height)
        {
            // A target of another size is used nonetheless; RenderText copies the part that both
            // have in common.
            ZVDebug.LogError(
                $"GrBitmap RenderText {camera.Target.Name} size not consistant with camera render texture."
            );
        }
        // One bit for the text's layer, e.g. 1 << 5 = 32. A later change of layer isn't followed.
        camera.Layers = new LayerMask(1 << textObject.Owner.Layer);
        textObject.Owner.Active = false;
    }

    public void RenderText(string text, bool syncBuffer) => RenderText(text, true, syncBuffer);

    /// <param name="doUpdate">Shows the text in the texture.</param>
    /// <param name="syncBuffer">Copies the text into the pixels, too.</param>
    public void RenderText(string text, bool doUpdate, bool syncBuffer)
    {
        if (
            mTextRenderCamera == null
            || mTextRenderObject == null
            || mTextRenderCamera.Get<Camera>() is not { } camera
            || camera.Target == null
        )
            return;
        if (mTextRenderObject.Get<Text>() is { } shown)
            shown.Content = text;
        mTextRenderObject.Owner.Active = true;
        camera.Draw();
        mTextRenderObject.Owner.Active = false;
        // Either flag leads to the copy into the texture, since the pixels are reloaded from it.
        if (!doUpdate && !syncBuffer || _Texture == null)
            return;
        var picture = camera.Target.Read();
        for (var y = 0; y < Math.Min(_Height, picture.Height); y++)
            picture
                .Pixels.Slice(y * picture.Width, Math.Min(_Width, picture.Width))
                .CopyTo(_Texture.Pixels[(y * _Texture.Width)..]);
        _Texture.Apply();
        // Replaces all pixels in memory, so changes that weren't applied before are lost.
        if (syncBuffer)
            ReloadPixels();
    }

    public void ReleaseTextRenderer()
    {
        // Only a target created here is detached; one that the camera brought along stays.
        if (mOwnRenderTexture && mTextRenderCamera != null && mTextRenderCamera.Get<Camera>() is { } camera)
            camera.Target = null;
        mTextRenderCamera = null;
        mTextRenderObject = null;
    }
}
