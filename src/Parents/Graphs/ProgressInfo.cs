namespace DEZidaz.Report;

/// <summary>Data of one entry in a chart.</summary>
[SceneRecord]
public class ProgressInfo
{
    public string _Title = "";
    public LocaleString _DescriptionText = new();
    public bool _IsCompleted;
    public float _MaxValue;
    public float _Value;
    public Color _Color = Color.Grey;

    /// <summary>Progress from 0 to 1; 0 if there is nothing to achieve.</summary>
    public float pProgressValue => _MaxValue > 0 ? _Value / _MaxValue : 0;
}
