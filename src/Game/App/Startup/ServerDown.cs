namespace DEZidaz;

using System.Xml.Serialization;

/// <summary>Notice about present or planned downtime of the services. If the file can't be read, they are assumed to be running.</summary>
public class ServerDown
{
    public const string SERVER_DOWN_TIME_FORMAT = "MM/dd/yyyy hh:mm tt";
    public const string SERVER_DOWN = "SERVER_DOWN";

    public bool Down;

    [XmlElement("Message")]
    public ServerDownMessage[]? Message;
    public ServerDownScheduled? Scheduled;

    static ServerDown() =>
        Stage.Resetting += () =>
        {
            pInstance = null;
            pIsReady = false;
        };

    public static ServerDown? pInstance { get; private set; }

    /// <summary>True once the file has been loaded or has failed to load.</summary>
    public static bool pIsReady { get; private set; }

    public static void Init()
    {
        // The file is at the root of the server that holds the data.
        var data = ProductConfig.pInstance?.GetDataURL("") ?? "";
        var root =
            Uri.TryCreate(data, UriKind.Absolute, out var address) && !address.IsFile
                ? address.GetLeftPart(UriPartial.Authority)
                : data.TrimEnd('/');
        ResourceManager.Load(
            root + "/ServerDown.xml",
            Loaded<string>.Then(text =>
            {
                pInstance = Utilities.DeserializeFromXml<ServerDown>(text);
                pIsReady = true;
            }),
            ResourceType.XML,
            inProcessError: false
        );
    }

    public static ServerDownMessage? GetMessage() => GetMessage(pInstance?.Message);

    /// <summary>
    /// Returns the message in the device's language for this product, otherwise for its group, otherwise for all products.
    /// </summary>
    public static ServerDownMessage? GetMessage(ServerDownMessage[]? inMessages)
    {
        var language = Utilities.GetLocaleLanguage();
        ServerDownMessage? group = null;
        ServerDownMessage? general = null;
        foreach (var message in inMessages ?? [])
        {
            var fits = message.Locale.Equals(language, StringComparison.OrdinalIgnoreCase);
            if (message.ProductID != null)
            {
                if (fits && message.ProductID == ProductConfig.pProductID)
                    return message;
            }
            else if (message.ProductGroupID != null)
            {
                if (fits && message.ProductGroupID == ProductConfig.pProductGroupID)
                    group ??= message;
            }
            else if (fits || general == null && language == "en-US")
            {
                general = message;
            }
        }
        return group ?? general;
    }
}
