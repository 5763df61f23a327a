namespace DEZidaz.Pet;

/// <summary>What pets tell those who have asked for them.</summary>
internal static class PetMessages
{
    /// <summary>Sends a message that inactive objects hear, too.</summary>
    public static void Tell(this SceneObject listener, string message, object? argument)
    {
        var wasActive = listener.Active;
        listener.Active = true;
        listener.Send(message, argument);
        if (!wasActive && !listener.IsDestroyed)
            listener.Active = false;
    }
}
