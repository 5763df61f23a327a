namespace DEZidaz;

/// <summary>Achievement for visiting a level. Scenes may set it, but it has no effect.</summary>
[SceneRecord]
public class AchievementOnVisit
{
    public List<string> _IgnoreFromLevels = [];
    public int _AchievementId = -1;
    public int _AchievementInfoID;
    public string _RelatedID = "";
}
