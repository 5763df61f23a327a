namespace ZVQMiniGames.ArtStudio;

using DEZidaz.Graphics;

/// <summary>Menu of the tools that paint with a color. All of them show the color that was chosen last.</summary>
public class ColorMenu : MenuBase
{
    /// <summary>Colors with a lower alpha are ignored.</summary>
    private const float Faint = .8f;

    /// <summary>Distance between two dabs of a stroke, as a fraction of the brush's width.</summary>
    private const float Spacing = .15f;

    /// <summary>Size in pixels of the largest brush and of the bucket's fill.</summary>
    public int mBitmapMaxBuffer = 200;

    private Bitmap mFillTextureBMP;
    private Color mColor;
    private int mSelectedToolIndex;

    public void SelectTool(UIWidget widget)
    {
        mSelectedToolIndex = FindWidgetIndex(widget);
        GenerateColorStamp(mColor);
    }

    public void SelectPreviousTool() => SelectTool(pChildWidgets[mSelectedToolIndex]);

    /// <summary>Applies a color to all tools. If the child holds a pattern or a sticker, it gets its last tool back.</summary>
    public void GenerateColorStamp(Color color)
    {
        if (color.A <= Faint)
            return;
        mColor = color;
        for (var i = 0; i < pChildWidgets.Count; i++)
            pChildWidgets[i].pColor = color;
        // The other hand may be dragging a sticker.
        if (pMainUI.pIsBusy && pMainUI.pTool != UIMain.PaintTool.FREEPAINT)
            return;
        var tool = pMainUI._Tools[mSelectedToolIndex];
        tool.SetToolColor(color, true);
        if (tool._IsFreePaint)
            MakeBrush(tool);
        else
            MakePaint(tool);
        pMainUI.Take(
            tool._IsFreePaint ? UIMain.PaintTool.FREEPAINT : UIMain.PaintTool.FLOODFILL,
            mFillTextureBMP,
            null,
            pChildWidgets[mSelectedToolIndex]
        );
        pMainUI.ShowTool(tool);
    }

    protected override void PopulateMenu()
    {
        pMainUI.OnColorPicked += GenerateColorStamp;
        mFillTextureBMP = new Bitmap("PaintBrush", mBitmapMaxBuffer, mBitmapMaxBuffer, true, Color.White);
        foreach (var tool in pMainUI._Tools)
        {
            tool.Initialize();
            var button = (UIButton)AddWidget($"Tool_{tool._IconTexture!.Name}");
            button.pIconSprite = tool._IconTexture;
            button.pSprite = tool._IconMask;
        }
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (pMainUI.pIsBusy)
            return;
        Speech.Say(pMainUI._Tools[FindWidgetIndex(widget)]._SFX);
        pMainUI.ResetTool();
        SelectTool(widget);
    }

    private void MakeBrush(ColorToolData tool)
    {
        Draw(tool, Size(tool.mFillMaskBMP!._Width), Size(tool.mFillMaskBMP._Height));
        pMainUI._SkipDraws = (int)MathF.Ceiling(mFillTextureBMP._Width * Spacing);
        var pixels = mFillTextureBMP._Colors;
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] *= mColor;

        int Size(int mark) =>
            Math.Clamp(
                (int)MathF.Ceiling(tool._FreePaintBrushSize * mark * (pMainUI.pPage?.pDetail ?? 1)),
                0,
                mBitmapMaxBuffer
            );
    }

    /// <summary>The bucket's fill is opaque: black parts of the mask take on the full color.</summary>
    private void MakePaint(ColorToolData tool)
    {
        Draw(tool, mBitmapMaxBuffer, mBitmapMaxBuffer);
        var pixels = mFillTextureBMP._Colors;
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = ((Color.White - pixels[i]) * mColor).WithAlpha(1);
    }

    /// <summary>Scales a tool's mask into the shared buffer. The buffer is reused; only the size of its used part changes.</summary>
    private void Draw(ColorToolData tool, int width, int height)
    {
        var mask = tool.mFillMaskBMP!;
        mFillTextureBMP._Width = width;
        mFillTextureBMP._Height = height;
        mask.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, RepeatMode.STAMP);
        mask.BlitTo(mFillTextureBMP, new Rect(0, 0, mask._Width, mask._Height), new Rect(0, 0, width, height));
    }
}
