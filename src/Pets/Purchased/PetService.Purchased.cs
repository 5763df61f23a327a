/*
 * Reads, writes and deletes the records of the current and the adopted pet through the content web
 * service. Both reads go through Get, which expects a single PetData as the answer. The writes
 * send their PetData, turned into text by Utilities.ProcessSendObject, as the contentXML parameter
 * and expect a bool, as does the deletion. No method returns a result: it reaches the caller
 * through inCallback, together with inUserData.
 */
namespace DEZidaz.Pet;

/// <summary>Web service calls for purchased pets.</summary>
public partial class PetService
{
    public static void GetCurrentPetData(ServiceEventHandler? inCallback, object? inUserData) =>
        Get(GET_CURRENT_PET, inCallback, inUserData);

    public static void SetCurrentPetData(PetData inData, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            SET_CURRENT_PET,
            inCallback,
            inUserData,
            (mContentXML, Utilities.ProcessSendObject(inData))
        );

    public static void DeleteCurrentPetData(ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Set<bool>(WebService.mContentURL, DEL_CURRENT_PET, inCallback, inUserData);

    public static void GetAdoptedPetData(ServiceEventHandler? inCallback, object? inUserData) =>
        Get(GET_ADOPTED_PET, inCallback, inUserData);

    public static void SetAdoptedPetData(PetData inData, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            SET_ADOPTED_PET,
            inCallback,
            inUserData,
            (mContentXML, Utilities.ProcessSendObject(inData))
        );

    /// <summary>
    /// Sends no parameters besides the method name, so the request itself does not say whose pet is
    /// wanted.
    /// </summary>
    private static void Get(string method, ServiceEventHandler? callback, object? userData) =>
        ServiceCall<PetData>.Create(ServiceRequest.To(WebService.mContentURL, method, callback, userData)).DoGet();
}
