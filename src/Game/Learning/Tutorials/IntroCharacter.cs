namespace DEZidaz;

/// <summary>Character that can be tapped, with the film in which it introduces itself.</summary>
[SceneRecord]
public class IntroCharacter
{
    public SceneObject? _Character;
    public SceneObject? _RefCutscene;
}
