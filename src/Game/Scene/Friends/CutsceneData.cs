namespace MyFriends;

/// <summary>Film of the story, as listed on the screen of <see cref="UICutscene"/>.</summary>
[SceneRecord]
public class CutsceneData
{
    /// <summary>Title, which also selects the voice that reads it out.</summary>
    public string _DisplayName = "";

    /// <summary>Address of the picture: an archive and the asset in it.</summary>
    public string _CutsceneIcon = "";
    public string _CutsceneURL = "";
}
