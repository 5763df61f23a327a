namespace DEZidaz;

public class TextComp : UIComponent
{
    public int FontSize;
    public float LineSpacing;
    public bool RichText;
    public bool BestFit;
    public int BestFitMin;
    public int BestFitMax;
    public bool AlignByGeometry;
    public TextOverflow HorizontalWrapMode;
    public TextOverflow VerticalWrapMode;
    public TextAlignment Alignment;
    public string TextJson = "";

    public TextComp() { }

    public TextComp(Text text)
    {
        (Type, FontSize, LineSpacing, RichText, Alignment) = (
            TextCompName,
            text.Size,
            text.LineSpacing,
            text.IsRich,
            text.Alignment
        );
        (BestFit, BestFitMin, BestFitMax) = (text.BestFit, text.SmallestSize, text.LargestSize);
        (HorizontalWrapMode, VerticalWrapMode) = (text.Horizontal, text.Vertical);
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Get<Text>() is not { } text)
            return;
        (text.Size, text.LineSpacing, text.IsRich, text.Alignment) = (FontSize, LineSpacing, RichText, Alignment);
        (text.BestFit, text.LargestSize, text.SmallestSize) = (BestFit, BestFitMax, BestFitMin);
        (text.Horizontal, text.Vertical) = (HorizontalWrapMode, VerticalWrapMode);
    }
}
