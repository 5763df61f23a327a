namespace MyFriends;

/// <summary>A film of the story.</summary>
[SceneRecord]
public class CutsceneData
{
    /// <summary>Finds the actor's voice, too.</summary>
    public string _DisplayName = "";

    /// <summary>An archive, and the picture in it.</summary>
    public string _CutsceneIcon = "";
    public string _CutsceneURL = "";
}
