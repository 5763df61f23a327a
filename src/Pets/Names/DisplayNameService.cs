/*
 * Builds GET requests to the content service for the word list, either whole or limited to a
 * category. Both public methods go through Get, which differs only in the method name and the
 * optional parameter, and the XML answer is read as a DisplayNameList.
 */
namespace DEZidaz.NameSelection;

/// <summary>Web service calls that fetch the words for names.</summary>
public static class DisplayNameService
{
    public const string GET_DISPLAY_NAMES = "GetDisplayNames";
    public const string GET_DISPLAY_NAMES_BY_CATEGORY_ID = "GetDisplayNamesByCategoryID";
    public const string PARAM_CATEGORY_ID = "categoryID";

    public static void GetDisplayNames(ServiceEventHandler? inCallback, object? inUserData) =>
        Get(GET_DISPLAY_NAMES, null, inCallback, inUserData);

    public static void GetDisplayNamesByCategory(
        int inCategoryID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => Get(GET_DISPLAY_NAMES_BY_CATEGORY_ID, inCategoryID, inCallback, inUserData);

    private static void Get(string method, int? category, ServiceEventHandler? callback, object? userData)
    {
        var request = ServiceRequest.To(WebService.mContentURL, method, callback, userData);
        // Null leaves the parameter out, while 0 is sent like any other category.
        if (category is { } id)
            request.AddParam(PARAM_CATEGORY_ID, id);
        ServiceCall<DisplayNameList>.Create(request, ServiceCallType.NONE, ServiceCallContentType.Xml).DoGet();
    }
}
