namespace DEZidaz;

/// <summary>Ids of the achievements that the edition for a school year shows.</summary>
[SceneRecord]
public class AchievementTaskGroupZVQ
{
    public Grade _Grade;
    public List<int> _AchievementTaskGroupIDs = [];
}
