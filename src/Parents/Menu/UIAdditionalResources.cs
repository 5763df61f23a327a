namespace DEZidaz.ParentCenter;

using System.Globalization;

/// <summary>Screen with links for parents; each opens in the browser.</summary>
public class UIAdditionalResources : UI
{
    public UIMenu _Menu;
    public List<Color> _Colors;
    public AdditionalResources _AdditionalResources;

    protected override void Start()
    {
        base.Start();
        var links = _AdditionalResources._ResourcesData;
        for (var i = 0; i < links.Count; i++)
        {
            var item = _Menu.AddWidget(links[i]._Value);
            item.pText = string.Format(
                CultureInfo.CurrentCulture,
                links[i]._Value,
                ProjectConfig.pInstance?.pSelectedProductName
            );
            item.pData = links[i]._Url;
            if (_Colors.Count >= links.Count)
                item.pColor = _Colors[i];
        }
    }

    protected override void OnSelected(UIWidget? widget, UI fromUI)
    {
        base.OnSelected(widget, fromUI);
        if (widget == null)
            return;
        AnalyticAgent.LogEvent(
            "ParentCenterInteraction",
            new Dictionary<string, object> { ["Resources"] = widget.pText }
        );
        if (widget.pData is string { Length: > 0 } address)
            Documents.Open(address);
    }
}
