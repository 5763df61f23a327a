namespace DEZidaz;

public static class LocaleService
{
    public static void GetLocaleData(ServiceEventHandler? inCallback, string inLocale, object? inUserData)
    {
        var request = new ServiceRequest
        {
            _Type = "GetLocaleData",
            _EventDelegate = inCallback,
            _UserData = inUserData,
            _URL = WebService.mLocaleV2URL + "GetLocaleData",
        };
        WebService.AddCommon(request);
        request.AddParam("getLocaleRequest", Utilities.ProcessSendObject(new GetLocaleRequest { Locale = inLocale }));
        ServiceCall<LocaleData>.Create(request).DoGet();
    }
}
