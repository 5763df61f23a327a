namespace DEZidaz;

/// <summary>A level that places the avatar itself.</summary>
public class CommonLevelZVQ : CommonLevel
{
    protected override void SpawnAvatar() { }
}
