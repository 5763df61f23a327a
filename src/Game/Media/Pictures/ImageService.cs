namespace DEZidaz.ImageData;

using System.Globalization;

/// <summary>The calls for kept pictures.</summary>
public static class ImageService
{
    public const string GET_IMAGE = "GetImage";
    public const string GET_IMAGE_BY_USER_ID = "GetImageByUserId";
    public const string SET_IMAGE = "SetImage";
    public const string DEL_IMAGE = "DelImage";
    public const string SUBMIT_IMAGE = "SubmitImage";

    public const string PARAM_IMAGE_TYPE = "imageType";
    public const string PARAM_IMAGE_SLOT = "imageSlot";
    public const string PARAM_CONTENT_XML = "contentXml";
    public const string PARAM_IMAGE_FILE = "imageFile";
    public const string PARAM_USER_ID = "userId";

    public static void GetImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        ServiceCall<ImageData>
            .Create(Begin(GET_IMAGE, callback, userData, (PARAM_IMAGE_TYPE, imageType), (PARAM_IMAGE_SLOT, Text(slot))))
            .DoGet();

    public static void GetImageByUserID(
        string userID,
        string imageType,
        int slot,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        ServiceCall<ImageData>
            .Create(
                Begin(
                    GET_IMAGE_BY_USER_ID,
                    callback,
                    userData,
                    (PARAM_USER_ID, userID),
                    (PARAM_IMAGE_TYPE, imageType),
                    (PARAM_IMAGE_SLOT, Text(slot))
                )
            )
            .DoGet();

    public static void SetImageData(
        string imageType,
        int slot,
        byte[] picture,
        ImageData record,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Write<bool>(
            SET_IMAGE,
            callback,
            userData,
            (PARAM_IMAGE_TYPE, imageType),
            (PARAM_IMAGE_SLOT, Text(slot)),
            (PARAM_CONTENT_XML, Utilities.ProcessSendObject(record)),
            (PARAM_IMAGE_FILE, Convert.ToBase64String(picture))
        );

    public static void DeleteImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        Write<bool>(DEL_IMAGE, callback, userData, (PARAM_IMAGE_TYPE, imageType), (PARAM_IMAGE_SLOT, Text(slot)));

    public static void SubmitImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        Write<ImageSubmitStatus>(
            SUBMIT_IMAGE,
            callback,
            userData,
            (PARAM_IMAGE_TYPE, imageType),
            (PARAM_IMAGE_SLOT, Text(slot))
        );

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Write<T>(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = Begin(method, callback, userData, fields);
        var values = new string[fields.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = fields[i].Value;
        WebService.Sign(request, null, values);
        ServiceCall<T>.Create(request).DoSet();
    }

    private static ServiceRequest Begin(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, string Value)> fields
    )
    {
        var request = new ServiceRequest
        {
            _Type = method,
            _EventDelegate = callback,
            _UserData = userData,
            _URL = WebService.mContentURL + method,
        };
        WebService.AddCommon(request);
        foreach (var (name, value) in fields)
            request.AddParam(name, value);
        return request;
    }
}
