namespace DEZidaz;

/// <summary>Applies the colors of the current grade to a screen when it is created.</summary>
public class ColorSetter : Component
{
    public UIColorConfig? _ColorConfig;

    private ParentUI? mParentUIData;

    protected override void OnCreate()
    {
        mParentUIData = _ColorConfig.OrNull()?.GetParentUIData(Name);
        if (mParentUIData == null)
        {
            ZVDebug.LogWarning("UI color data not found to update the color : " + Name, 10);
            return;
        }
        foreach (var data in mParentUIData._WidgetColorData)
            if (Find(data._Name)?.Get<UIWidget>() is { } widget)
                UIColorConfig.ApplyEffect(widget, data);
        foreach (var data in mParentUIData._ImageColorData)
            SetImageColor(data);
    }

    private void SetImageColor(ImageColorData data)
    {
        if (Find(data._Name) is not { } part || part.Get<Image>() is not { } image)
            return;
        // Effects have to return to the new color.
        if (part.GetAbove<UIWidget>()?.FindGraphicState(image) is { } state)
            state.pOriginalColor = data._Color;
        image.Color = data._Color;
    }

    private SceneObject? Find(string path)
    {
        var found = Owner.FindChild(path);
        if (found == null)
            ZVDebug.Log("Object Not Found " + path, 10);
        return found;
    }
}
