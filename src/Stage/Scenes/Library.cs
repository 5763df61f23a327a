namespace Zidaz;

/// <summary>
/// What comes with the program: scenes, templates, settings, texts, pictures and sounds, by bare name in any letter case.
/// An unknown name gives null without a log line.
/// </summary>
public static class Library
{
    /// <summary>A template, a settings asset (derived kinds included), a text, sprite, texture, clip, sound …</summary>
    public static T? Load<T>(string name) where T : Asset => (T?)Load(name, typeof(T));

    public static Asset? Load(string name, Type? kind = null) => throw new NotImplementedException();

    /// <summary>Finds the scene in the open archives or among the program's own and reads it.</summary>
    internal static ScenePreparation PrepareScene(string name) => throw new NotImplementedException();
}
