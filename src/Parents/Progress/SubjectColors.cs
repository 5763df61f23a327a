namespace DEZidaz.ParentCenter;

/// <summary>Colors of the subjects, the same on the maps, on the frames of games, and in the parents' area.</summary>
public class SubjectColors : SettingsAsset
{
    public List<SubjectColor> _Colors;
    public Color _Other = Color.Grey;

    public static Color Of(string subject)
    {
        var known = Library.Load<SubjectColors>("SubjectColors");
        return known == null
            ? Color.Grey
            : known._Colors.Find(color => color._Subject == subject)?._Color ?? known._Other;
    }

    /// <summary>Color of one subject.</summary>
    [SceneRecord]
    public class SubjectColor
    {
        public string _Subject = "";
        public Color _Color;
    }
}
