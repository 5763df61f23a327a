namespace DEZidaz.EndOfContent;

/// <summary>What a child of one grade sees after its last lesson.</summary>
[SceneRecord]
public class EndOfContentStep
{
    public string _Id = "";
    public Grade _Grade;
    public EndOfContentSubStep[] _SubStep = [];
}
