/*
 * Takes the font size, spacing, fitting, wrapping and alignment of a Text into fields for a JSON
 * record, and sets them on the Text of another object in ApplyTo.
 */
namespace DEZidaz;

/// <summary>Saved values of a text component, without the text itself.</summary>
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
        // Without this name in the JSON, UIComponent.Parse couldn't tell that the record is a
        // TextComp.
        Type = TextCompName;
        FontSize = text.Size;
        LineSpacing = text.LineSpacing;
        RichText = text.IsRich;
        Alignment = text.Alignment;
        BestFit = text.BestFit;
        BestFitMin = text.SmallestSize;
        BestFitMax = text.LargestSize;
        HorizontalWrapMode = text.Horizontal;
        VerticalWrapMode = text.Vertical;
    }

    public override void ApplyTo(SceneObject target)
    {
        if (target.Get<Text>() is not { } text)
            return;
        // Values missing in the JSON are written too, with the defaults of their fields: a record
        // without FontSize sets the size to 0.
        text.Size = FontSize;
        text.LineSpacing = LineSpacing;
        text.IsRich = RichText;
        text.Alignment = Alignment;
        text.BestFit = BestFit;
        text.LargestSize = BestFitMax;
        text.SmallestSize = BestFitMin;
        text.Horizontal = HorizontalWrapMode;
        text.Vertical = VerticalWrapMode;
    }
}
