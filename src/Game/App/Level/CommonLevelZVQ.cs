namespace DEZidaz;

/// <summary>Level manager for scenes that place the avatar themselves.</summary>
public class CommonLevelZVQ : CommonLevel
{
    protected override void SpawnAvatar() { }
}
