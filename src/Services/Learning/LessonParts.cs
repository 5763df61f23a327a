namespace Zidaz.Services;

/// <summary>Factory methods for the parts of questions and answers.</summary>
internal static class LessonParts
{
    public const string Spoken = "VO";
    public const string Effect = "SFX";

    public static Content.Asset Text(string? text) => new() { AssetType = nameof(AssetType.Text), Description = text };

    public static Content.Asset Picture(string thing) =>
        new()
        {
            AssetType = nameof(AssetType.Image),
            Url = LessonMedia.PictureOf(thing),
            Name = thing,
        };

    public static Content.Asset Sound(string voice, string kind) =>
        new()
        {
            AssetType = nameof(AssetType.Sound),
            AssetSubType = kind,
            Url = LessonMedia.SoundOf(voice),
            Name = voice,
        };

    public static Content.Attribute NewAttribute(string key, string value) => new() { Key = key, Value = value };
}
