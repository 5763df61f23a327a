namespace DEZidaz;

/// <summary>What a step does to objects of the scene, found by names and tags with commas between them.</summary>
[SceneRecord]
public class TutorialSceneObject
{
    public string _SceneObjectNames = "";
    public string _SceneObjectTags = "";
    public TutorialSceneObjectActions _Action;
    public string _AnimName = "";
}
