namespace DEZidaz;

[SceneRecord]
public class AchievementOnVisit
{
    public List<string> _IgnoreFromLevels = [];
    public int _AchievementId = -1;
    public int _AchievementInfoID;
    public string _RelatedID = "";
}
