/*
 * Builds the web requests for raised pets: reading them by kind or selection, creating, selecting,
 * changing and deactivating them. The methods keep no state and return nothing; the outcome goes
 * to inCallback with inUserData. Reads expect an array of RaisedPetData, even where a single pet
 * is likely. Simple requests send separate text parameters, while creating and changing a pet send
 * one serialized RaisedPetRequest. The content service has three base addresses, and each method
 * has to use the one chosen for it.
 */
namespace DEZidaz.Pet;

/// <summary>Web service calls for pets.</summary>
public partial class PetService : Component
{
    /// <summary>
    /// These values are sent as method names, so they must match the service exactly. They do not
    /// always resemble the constant: GET_RELEASED_RAISED_PET is "GetInactiveRaisedPet" and
    /// SET_ACTIVE_RAISED_PET is "SetRaisedPet".
    /// </summary>
    public const string GET_CURRENT_PET = "GetCurrentPet";
    public const string SET_CURRENT_PET = "SetCurrentPet";
    public const string DEL_CURRENT_PET = "DelCurrentPet";
    public const string GET_ADOPTED_PET = "GetAdoptedPet";
    public const string SET_ADOPTED_PET = "SetAdoptedPet";
    public const string SET_SELECTED_PET = "SetSelectedPet";
    public const string GET_ACTIVE_RAISED_PET = "GetActiveRaisedPet";
    public const string GET_UNSELECTED_PETS_BY_TYPES = "GetUnselectedPetByTypes";
    public const string GET_ALL_ACTIVE_PETS_BY_USER_ID = "GetAllActivePetsByuserId";
    public const string GET_RELEASED_RAISED_PET = "GetInactiveRaisedPet";
    public const string CREATE_RAISED_PET = "CreateRaisedPet";
    public const string GET_SELECTED_RAISED_PET = "GetSelectedRaisedPet";
    public const string CREATE_PET = "CreatePet";
    public const string SET_RAISED_PET_INACTIVE = "SetRaisedPetInactive";
    public const string SET_ACTIVE_RAISED_PET = "SetRaisedPet";
    public const string GET_SELECTED_RAISED_PET_BY_TYPE = "GetSelectedPetByType";

    /// <summary>
    /// Names of request parameters, also sent as they stand. "active" and "isActive" are not
    /// interchangeable: GetAllActivePetsByuserId uses the first, the queries for selected pets the
    /// second.
    /// </summary>
    public const string PARAM_USER_ID = "userID";
    public const string mPetTypeID = "petTypeID";
    public const string mPetTypeIDs = "petTypeIDs";
    public const string mActive = "active";
    public const string mIsActive = "isActive";
    public const string mRequest = "request";
    public const string mContentXML = "contentXML";
    public const string mRaisedPetID = "raisedPetID";
    public const string mUnselectOtherPets = "unselectOtherPets";

    /// <summary>
    /// Expects a bool as the answer. The flag is sent in C#'s own spelling, "True" or "False", as
    /// in the other methods here that send a flag as a separate parameter.
    /// </summary>
    public static void SetSelectedPet(
        int raisedPetID,
        bool unselectOtherPets,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            SET_SELECTED_PET,
            inCallback,
            inUserData,
            (mRaisedPetID, PetTexts.Write(raisedPetID)),
            (mUnselectOtherPets, $"{unselectOtherPets}")
        );

    /// <summary>
    /// Differs from GetReleasedPet only in the method name; GetOfKind builds both requests.
    /// </summary>
    public static void GetActivePet(
        string? userID,
        int petTypeID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => GetOfKind(GET_ACTIVE_RAISED_PET, userID, petTypeID, inCallback, inUserData);

    /// <summary>
    /// Asks for several kinds at once by joining their IDs with commas, without spaces. An empty
    /// array sends an empty list, while a null array throws before any request is made.
    /// </summary>
    public static void GetUnselectedPetsByTypes(
        string? userID,
        int[] petTypeIDs,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<RaisedPetData[]>(
            WebService.mContentURL,
            GET_UNSELECTED_PETS_BY_TYPES,
            inCallback,
            inUserData,
            (PARAM_USER_ID, userID),
            (mPetTypeIDs, string.Join(',', petTypeIDs.Select(PetTexts.Write)))
        );

    /// <summary>
    /// Covers pets of all kinds, as no pet type is sent. Unlike the other reads, it uses the second
    /// version of the content service.
    /// </summary>
    public static void GetAllActivePetsByuserId(
        string? userID,
        bool active,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<RaisedPetData[]>(
            WebService.mContentV2URL,
            GET_ALL_ACTIVE_PETS_BY_USER_ID,
            inCallback,
            inUserData,
            (PARAM_USER_ID, userID),
            (mActive, $"{active}")
        );

    public static void GetReleasedPet(
        string? userID,
        int petTypeID,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) => GetOfKind(GET_RELEASED_RAISED_PET, userID, petTypeID, inCallback, inUserData);

    /// <summary>
    /// The selected flag travels under the name isActive. Passing false still sends the parameter,
    /// as "False", instead of leaving it out.
    /// </summary>
    public static void GetSelectedRaisedPet(
        string? userID,
        bool selected,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<RaisedPetData[]>(
            WebService.mContentURL,
            GET_SELECTED_RAISED_PET,
            inCallback,
            inUserData,
            (PARAM_USER_ID, userID),
            (mIsActive, $"{selected}")
        );

    /// <summary>
    /// Narrows GetSelectedRaisedPet to one kind by adding petTypeID. The answer is still an array,
    /// so callers have to allow for none or several pets.
    /// </summary>
    public static void GetSelectedRaisedPetByType(
        string? userID,
        int petTypeID,
        bool selected,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Get<RaisedPetData[]>(
            WebService.mContentURL,
            GET_SELECTED_RAISED_PET_BY_TYPE,
            inCallback,
            inUserData,
            (PARAM_USER_ID, userID),
            (mPetTypeID, PetTexts.Write(petTypeID)),
            (mIsActive, $"{selected}")
        );

    /// <summary>Creates a pet for free; unlike CreatePet, the request needs no signature.</summary>
    public static void CreateRaisedPet(
        int petTypeID,
        bool selectPet,
        bool unselectOtherPets,
        ServiceEventHandler? inCallback,
        object? inUserData
    )
    {
        // Carries only the kind and the two selection flags. No pet data, product group or
        // inventory request is set, so callers that need those have to use CreatePet.
        var record = new RaisedPetRequest
        {
            PetTypeID = petTypeID,
            SetAsSelectedPet = selectPet,
            UnSelectOtherPets = unselectOtherPets,
        };
        // Uses SerializeToString, whereas CreatePet and SetRaisedPet prepare their request with
        // ProcessSendObject. The answer is the bare pet, not a CreatePetResponse.
        ServiceCall<RaisedPetData>
            .Create(
                ServiceRequest.To(
                    WebService.mContentV2URL,
                    CREATE_RAISED_PET,
                    inCallback,
                    inUserData,
                    (mRequest, Utilities.SerializeToString(record))
                )
            )
            .DoSet();
    }

    /// <summary>
    /// Creates a pet together with inventory changes, so the answer is a CreatePetResponse that
    /// holds both. The product group is read from ProductConfig at the time of the call; the pet
    /// data and inventory requests may be null.
    /// </summary>
    public static void CreatePet(
        int petTypeID,
        bool selectPet,
        bool unselectOtherPets,
        RaisedPetData? inData,
        CommonInventoryRequest[]? inInventoryRequest,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<CreatePetResponse>(
            WebService.mContentV2URL,
            CREATE_PET,
            inCallback,
            inUserData,
            (
                mRequest,
                Utilities.ProcessSendObject(
                    new RaisedPetRequest
                    {
                        PetTypeID = petTypeID,
                        SetAsSelectedPet = selectPet,
                        UnSelectOtherPets = unselectOtherPets,
                        RaisedPetData = inData,
                        ProductGroupID = ProductConfig.pProductGroupID,
                        CommonInventoryRequests = inInventoryRequest,
                    }
                )
            )
        );

    /// <summary>
    /// Needs only the pet's ID, and the answer is just a bool. Cached copies of the pet are not
    /// touched here; updating them is left to the caller.
    /// </summary>
    public static void SetRaisedPetInactive(int petID, ServiceEventHandler? inCallback, object? inUserData) =>
        ServiceCall.Set<bool>(
            WebService.mContentURL,
            SET_RAISED_PET_INACTIVE,
            inCallback,
            inUserData,
            (mRaisedPetID, PetTexts.Write(petID))
        );

    /// <summary>
    /// Saves an existing pet, along with any inventory changes, through the third version of the
    /// service. Neither kind nor selection flags are set on the request itself; use SetSelectedPet
    /// to change the selection.
    /// </summary>
    public static void SetRaisedPet(
        RaisedPetData inData,
        CommonInventoryRequest[]? inInventoryRequest,
        ServiceEventHandler? inCallback,
        object? inUserData
    ) =>
        ServiceCall.Set<SetRaisedPetResponse>(
            WebService.mContentV3URL,
            SET_ACTIVE_RAISED_PET,
            inCallback,
            inUserData,
            (
                mRequest,
                Utilities.ProcessSendObject(
                    new RaisedPetRequest { RaisedPetData = inData, CommonInventoryRequests = inInventoryRequest }
                )
            )
        );

    /// <summary>
    /// The method name alone decides which pets are returned. It must belong to a service method
    /// that takes a pet type and a user ID and answers with an array of pets.
    /// </summary>
    private static void GetOfKind(
        string method,
        string? userID,
        int kind,
        ServiceEventHandler? hear,
        object? userData
    ) =>
        ServiceCall.Get<RaisedPetData[]>(
            WebService.mContentURL,
            method,
            hear,
            userData,
            (mPetTypeID, PetTexts.Write(kind)),
            (PARAM_USER_ID, userID)
        );
}
