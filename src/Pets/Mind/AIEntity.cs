namespace DEZidaz.Pet;

/// <summary>What a pet is after while it plays.</summary>
public class AIEntity : Component
{
    public static AIEntity? AttachAI(SceneObject inObject, string inName) => null;

    public static void DetachAI(SceneObject inObject) { }

    public void AddStateToCurrent(string inName) { }
}
