namespace DEZidaz.ParentCenter;

/// <summary>By these colours a subject is known everywhere: on the maps, on the frames of games, and here.</summary>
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

    [SceneRecord]
    public class SubjectColor
    {
        public string _Subject = "";
        public Color _Color;
    }
}
