/*
 * Turns requests for pictures into calls to the content web service. Each public method picks a
 * method name and its fields, then hands them to Read, if it fetches a record, or to Write, if it
 * changes something on the server. They return nothing: the outcome reaches the caller through the
 * callback, to which userData is passed along for telling requests apart.
 */
namespace DEZidaz.ImageData;

/// <summary>Web service for the child's pictures.</summary>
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

    /// <summary>
    /// Sends no user ID, unlike GetImageByUserID, which names the owner of the picture explicitly.
    /// </summary>
    public static void GetImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        Read(GET_IMAGE, callback, userData, (PARAM_IMAGE_TYPE, imageType), (PARAM_IMAGE_SLOT, slot));

    public static void GetImageByUserID(
        string userID,
        string imageType,
        int slot,
        ServiceEventHandler? callback,
        object? userData
    ) =>
        Read(
            GET_IMAGE_BY_USER_ID,
            callback,
            userData,
            (PARAM_USER_ID, userID),
            (PARAM_IMAGE_TYPE, imageType),
            (PARAM_IMAGE_SLOT, slot)
        );

    /// <summary>
    /// Sends record and picture together as text fields of one request. Base64 turns 3 bytes into 4
    /// characters, so a picture of 300,000 bytes becomes 400,000 characters. The picture must not
    /// be null, but may be empty.
    /// </summary>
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
            (PARAM_IMAGE_SLOT, slot),
            (PARAM_CONTENT_XML, Utilities.ProcessSendObject(record)),
            (PARAM_IMAGE_FILE, Convert.ToBase64String(picture))
        );

    public static void DeleteImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        Write<bool>(DEL_IMAGE, callback, userData, (PARAM_IMAGE_TYPE, imageType), (PARAM_IMAGE_SLOT, slot));

    /// <summary>
    /// The answer is a status and not a bool, so a refusal such as AlreadySubmitted can be told
    /// from other failures.
    /// </summary>
    public static void SubmitImageData(string imageType, int slot, ServiceEventHandler? callback, object? userData) =>
        Write<ImageSubmitStatus>(
            SUBMIT_IMAGE,
            callback,
            userData,
            (PARAM_IMAGE_TYPE, imageType),
            (PARAM_IMAGE_SLOT, slot)
        );

    /// <summary>
    /// The fields are a span and can't be kept beyond the call, so the request has to take what it
    /// needs before this returns.
    /// </summary>
    private static void Read(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall.Get<ImageData>(WebService.mContentURL, method, callback, userData, fields);

    /// <summary>
    /// T is the type that the server's answer is read as.
    /// </summary>
    private static void Write<T>(
        string method,
        ServiceEventHandler? callback,
        object? userData,
        params ReadOnlySpan<(string Name, object? Value)> fields
    ) => ServiceCall.Set<T>(WebService.mContentURL, method, callback, userData, fields);
}
