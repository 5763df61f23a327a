namespace DEZidaz;

/// <summary>A list item's template.</summary>
public class ItemTemplateResData : ItemResNameData
{
    public Transform? _Template;

    public override void Init(string? inPath)
    {
        _Template = null;
        base.Init(inPath);
    }

    public override Asset? LoadRes(Archive inBundle)
    {
        var template = BundleLoader.LoadGameObject(inBundle, _ResName);
        if (template != null)
            _Template = template.Root.Transform;
        return template;
    }
}
