namespace DEZidaz;

/// <summary>A friend who can be tapped, and the film in which he introduces himself.</summary>
[SceneRecord]
public class IntroCharacter
{
    public SceneObject? _Character;
    public SceneObject? _RefCutscene;
}
