namespace DEZidaz;

/// <summary>Stores a child's look on the device until the server has confirmed it, in case the game is killed in the meantime.</summary>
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
