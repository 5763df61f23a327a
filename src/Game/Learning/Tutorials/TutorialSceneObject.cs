namespace DEZidaz;

/// <summary>Action of a tutorial step on objects in the scene, given by comma-separated names and tags.</summary>
[SceneRecord]
public class TutorialSceneObject
{
    public string _SceneObjectNames = "";
    public string _SceneObjectTags = "";
    public TutorialSceneObjectActions _Action;
    public string _AnimName = "";
}
