namespace DEZidaz.Pet;

/// <summary>Messages from pets to other objects.</summary>
internal static class PetMessages
{
    /// <summary>Sends a message even if the receiver is inactive.</summary>
    public static void Tell(this SceneObject listener, string message, object? argument)
    {
        var wasActive = listener.Active;
        listener.Active = true;
        listener.Send(message, argument);
        if (!wasActive && !listener.IsDestroyed)
            listener.Active = false;
    }
}
