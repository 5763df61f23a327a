/*
 * Extracts a template by name and keeps its root transform in _Template, while the template itself
 * goes back to OnBundleReady as the loaded object. Init clears both.
 */
namespace DEZidaz;

/// <summary>Template of a list item, loaded from an archive.</summary>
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
