namespace Zidaz.Services;

/// <summary>Builds the configuration that the game fetches first, with the URLs of all content.</summary>
internal static class ProductConfiguration
{
    public static ProductConfig Make(HomeServerOptions options)
    {
        // A game on the same machine reads the content folder directly.
        var place = options.DeliversOverHttp ? ProductConfig.Home + "/content" : "file:///app!/assets";
        return new ProductConfig
        {
            TokenExpiredText = new LocaleString("You've been away for a long time. Please log in again."),
            LoginFromOtherLocationText = new LocaleString(
                "This account is being used on another device. Please log in again."
            ),
            ProductRuleFailedText = new LocaleString(
                "The game's home server isn't responding. The game will keep trying."
            ),
            // No further ones: the game always reads the manifest of its own content.
            Manifests = [],
            RootURL = [place],
            // Always over HTTP, since the server draws pictures that don't exist as files.
            ContentDataURL = [ProductConfig.Home + LessonMedia.UrlPath],
            DataURL = [place + "/data"],
            SceneURL = [place + "/scene"],
            SoundURL = [place + "/sound"],
            MoviesURL = [place + "/movies"],
            LocalRootURL = ["."],
            LocalContentDataURL = ["./contentdata"],
            LocalDataURL = ["./data"],
            LocalSceneURL = ["./scene"],
            LocalSoundURL = ["./sound"],
            LocalMoviesURL = ["./movies"],
            AppURL = ".",
            // The unlocking phrase is "open the toy box".
            ConsolePassword = Utilities.GetMd5Hash("open the toy box"),
            PlatformSettings =
            [
                new PlatformSettings
                {
                    Name = "All",
                    Bundles = "Mid",
                    DownloadTextureSize = 1024,
                    IsRealTimeShadow = true,
                    MMODefaultState = false,
                    LowEndGPU = ["Mali-400 MP", "Adreno (TM) 305"],
                    GraphicsSettings = new GraphicsSettings
                    {
                        Shadow = new GraphicsProperty { Default = "High", Available = "Off,Low,Mid,High,All" },
                    },
                },
            ],
            Locale = [new Locale { ID = "en-US", Variant = ["en", "en-GB", "en-AU", "en-CA"] }],
            UseNewFUE = true,
        };
    }
}
