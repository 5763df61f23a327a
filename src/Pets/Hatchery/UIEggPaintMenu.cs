/*
 * Keeps the chosen tool, the color and the stamp bitmap in step for the egg painting screen.
 * Widgets and _Tools share their order: a click finds the widget's index, and SelectTool uses the
 * same index for the tool. SelectTool then calls GenerateColorStamp, which tints the tool's
 * pattern and hands it to the painting screen as mStamp. If the screen has no cursor yet, Update
 * repeats the selection until it has one.
 */
namespace DEZidaz.Pet.Hatching;

using DEZidaz.Graphics;

/// <summary>Menu of the tools for painting eggs.</summary>
public class UIEggPaintMenu : UIMenu
{
    public ColorToolData[] _Tools = [];
    public int _SelectedToolIdx;
    public Color _Color = Color.White;

    private UIEggPaint? mMainUI;
    private Bitmap mFillTextureBMP;

    // True if the tool was selected before its cursor existed.
    private bool mPospondded;

    private ColorToolData pTool => _Tools[_SelectedToolIdx];

    public override void Initialize(UI? parentUI)
    {
        mMainUI = parentUI as UIEggPaint;
        if (mMainUI != null)
            mMainUI.mMenu = this;
        // Start with a brush, so that the first touch doesn't cover a painting from an earlier visit.
        if (mMainUI != null && mMainUI._EggManager.pEgg.pWasPainted)
            _SelectedToolIdx = Math.Max(Array.FindIndex(_Tools, tool => tool._IsFreePaint), 0);
        mFillTextureBMP = new Bitmap("PaintBrush", 64, 64, true, Color.White);
        // The tools must be ready before SetVisibility below, which asks the selected one for its
        // cursor.
        foreach (var tool in _Tools)
            tool.Initialize();
        base.Initialize(parentUI);
        SetVisibility(true);
    }

    public void SetVisibility(bool inVisible)
    {
        pVisible = inVisible;
        if (!inVisible || pChildWidgets.Count == 0)
            return;
        UICursorManager.SetCursor(UIEggPaint.Cursor, true);
        pTool.SetCursor(UICursorManager.FindCursorItem(UIEggPaint.Cursor));
        Take(pChildWidgets[_SelectedToolIdx]);
    }

    public void SelectTool(int inIndex)
    {
        // With five tools, 7 becomes 4 and -1 becomes 0. There must be at least one tool, because
        // Clamp throws if its upper bound is -1.
        _SelectedToolIdx = Math.Clamp(inIndex, 0, _Tools.Length - 1);
        mPospondded = mMainUI == null || mMainUI.mCustomCursor == null;
        if (!mPospondded)
            pTool.SetCursor(mMainUI!.mCustomCursor);
        GenerateColorStamp(_Color);
    }

    public void ResetTool() => SelectTool(_SelectedToolIdx);

    public bool IsFreePaint() => pTool._IsFreePaint;

    /// <summary>Creates the brush's bitmap in a color.</summary>
    public void GenerateColorStamp(Color inColor)
    {
        _Color = inColor;
        pTool.SetToolColor(inColor, false);
        foreach (var item in pChildWidgets)
            if (item is UIButton button && button._IconGraphic != null)
                button._IconGraphic.Color = inColor;
        // A tool without a pattern ends here, so the painting screen keeps the stamp it had.
        if (pTool.mFillMaskBMP is not { } pattern)
            return;
        mFillTextureBMP = new Bitmap(pattern._Name, pattern._Width, pattern._Height, false, default);
        pattern.SetBlendMode(BlendOp.REPLACE, BlendOp.REPLACE, RepeatMode.STAMP);
        pattern.BlitTo(mFillTextureBMP, 0, 0);
        var pixels = mFillTextureBMP._Colors;
        // White pixels take on the color and black ones stay black. Free painting keeps soft
        // edges, while the other tools make each pixel opaque, so an alpha of .5 becomes 1.
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = IsFreePaint() ? pixels[i] * inColor : (pixels[i] * inColor).WithAlpha(1);
        if (IsFreePaint())
            mFillTextureBMP.SetBlendMode(BlendOp.USEALPHA, BlendOp.FROMCONSTANT, RepeatMode.ALIGNEDREPEAT);
        if (mMainUI != null)
            mMainUI.mStamp = mFillTextureBMP;
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        Take(widget);
    }

    protected override void Update()
    {
        base.Update();
        // SelectTool sets the flag anew, so this stops as soon as the cursor exists.
        if (mPospondded && mMainUI != null && mMainUI.pVisible)
            SelectTool(_SelectedToolIdx);
    }

    private void Take(UIWidget widget)
    {
        var index = FindWidgetIndex(widget);
        if (index < 0)
            return;
        pSelectedWidget = widget;
        SelectTool(index);
    }
}
