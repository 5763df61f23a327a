namespace DEZidaz;

/// <summary>Stands beside games and screens, and counts what they tell.</summary>
public class AchievementListener : Component
{
    protected override void Start() => UserMessage.Init();

    private void SetAchievement(string inName) => AchievementNameIDMapConfig.SetAchievement(inName);
}
