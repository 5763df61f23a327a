namespace DEZidaz;

/// <summary>A child's look that the server has not confirmed yet, kept on the device in case the game is killed meanwhile.</summary>
internal static class UnsentLook
{
    public static void Keep(string child, AvatarData look) =>
        StoredSettings.Set(Name(child), Utilities.ProcessSendObject(look));

    public static void Forget(string child) => StoredSettings.Delete(Name(child));

    public static AvatarData? Find(string child) =>
        StoredSettings.Has(Name(child))
            ? Utilities.DeserializeFromXml<AvatarData>(StoredSettings.GetText(Name(child)))
            : null;

    private static string Name(string child) => "UnsentLook " + child;
}
