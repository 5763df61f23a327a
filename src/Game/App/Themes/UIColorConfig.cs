namespace DEZidaz;

/// <summary>Settings with the colors of the screens in each grade.</summary>
public class UIColorConfig : SettingsAsset
{
    public GradeData[] _GradeColorData;

    /// <summary>Colors for the child's grade, unless others have been set.</summary>
    [NotInScene]
    public GradeData? pCurrentGradeData
    {
        get => field ?? GetGradeData(ProductSettingsZVQ.pGrade);
        set;
    }

    public static void ApplyEffect(UIWidget inWidget, WidgetColorData inData)
    {
        inWidget.pColor = inData._Color;
        ProcessColor(inWidget._ClickEffects._ColorEffect, inData._ClickColor);
        ProcessColor(inWidget._DisabledEffects._ColorEffect, inData._DisabledColor);
        ProcessColor(inWidget._HoverEffects._ColorEffect, inData._HoverColor);
        ProcessColor(inWidget._PressEffects._ColorEffect, inData._PressColor);
    }

    public GradeData? GetGradeData(Grade inGrade) => Array.Find(_GradeColorData, data => data._Grade == inGrade);

    public ParentUI? GetParentUIData(string inName)
    {
        var data = pCurrentGradeData == null ? null : Array.Find(pCurrentGradeData._ParentUI, ui => ui._Name == inName);
        if (data == null && pCurrentGradeData != null)
            ZVDebug.Log("ParentUIData Not Found!!! " + inName, 10);
        return data;
    }

    // Sets the colors of an effect. One without alpha leaves its graphic unchanged.
    private static void ProcessColor(UIEffects.ColorEffect effect, Color[] colors)
    {
        if (!effect._UseEffect)
            return;
        for (var i = 0; i < Math.Min(colors.Length, effect._ApplyTo.Length); i++)
            if (colors[i].A != 0)
                effect._ApplyTo[i]._Color = colors[i];
    }
}
