namespace DEZidaz;

/// <summary>Web service for localization data.</summary>
public static class LocaleService
{
    /// <summary>
    /// The locale is the one field set on the GetLocaleRequest, which Utilities.ProcessSendObject
    /// converts before it goes out as the getLocaleRequest parameter.
    /// </summary>
    public static void GetLocaleData(ServiceEventHandler? inCallback, string inLocale, object? inUserData) =>
        ServiceCall.Get<LocaleData>(
            WebService.mLocaleV2URL,
            "GetLocaleData",
            inCallback,
            inUserData,
            ("getLocaleRequest", Utilities.ProcessSendObject(new GetLocaleRequest { Locale = inLocale }))
        );
}
