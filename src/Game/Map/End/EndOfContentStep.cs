namespace DEZidaz.EndOfContent;

/// <summary>Everything that a child of one grade sees after its last lesson.</summary>
[SceneRecord]
public class EndOfContentStep
{
    public string _Id = "";
    public Grade _Grade;
    public EndOfContentSubStep[] _SubStep = [];
}
