namespace DEZidaz.Report;

/// <summary>One entry of a graph.</summary>
[SceneRecord]
public class ProgressInfo
{
    public string _Title = "";
    public LocaleString _DescriptionText = new();
    public bool _IsCompleted;
    public float _MaxValue;
    public float _Value;
    public Color _Color = Color.Grey;

    /// <summary>From 0 to 1; 0 where there is nothing to reach.</summary>
    public float pProgressValue => _MaxValue > 0 ? _Value / _MaxValue : 0;
}
