namespace ZVQMiniGames.ArtStudio;

/// <summary>Menu of patterns for the bucket.</summary>
public class PatternMenu : MenuBase
{
    /// <summary>The bucket; its cursor shows the pattern.</summary>
    public ColorToolData _FillTool;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _FillTool.Initialize();
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        var pattern = ((UIButton)widget).pIconSprite!;
        pMainUI.TakeChoice(UIMain.PaintTool.FLOODFILL, pattern);
        _FillTool.ChangeFillMask(pattern.Texture!);
        pMainUI.ShowTool(_FillTool);
        pVisible = false;
    }
}
