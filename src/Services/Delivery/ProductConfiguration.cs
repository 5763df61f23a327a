namespace Zidaz.Services;

/// <summary>The configuration that the game fetches first: where everything is.</summary>
internal static class ProductConfiguration
{
    public static ProductConfig Make(HomeServerOptions options)
    {
        // A game on the same machine reads the folder itself.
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
            // The project's own manifest is always read.
            Manifests = [],
            RootURL = [place],
            // The server draws what isn't there.
            ContentDataURL = [ProductConfig.Home + LessonMedia.Place],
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
