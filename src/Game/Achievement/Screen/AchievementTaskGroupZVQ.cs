namespace DEZidaz;

/// <summary>The titles that a school year's edition shows.</summary>
[SceneRecord]
public class AchievementTaskGroupZVQ
{
    public Grade _Grade;
    public List<int> _AchievementTaskGroupIDs = [];
}
