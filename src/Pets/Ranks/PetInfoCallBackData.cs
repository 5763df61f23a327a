/*
 * Travels as user data with a request of PetRankData and comes back with the response. Each
 * constructor fills just one of the three callbacks and leaves the others null, so the response
 * handlers can invoke them with a null check instead of asking what was requested.
 */
namespace DEZidaz.Pet;

/// <summary>Context of a pending request for a pet's rank or achievements.</summary>
public class PetInfoCallBackData
{
    /// <summary>
    /// Null in a request for all pets. For a single pet, it identifies the new record made when the
    /// answer holds none with pet points.
    /// </summary>
    public Guid? _EntityID;
    public UserRankForPetReady? _RankCallback;
    public UserAchievementInfoForPetReady? _AchievementCallback;
    public UserAchievementInfoForAllPetsReady? _AllPetsAchievementsCallback;
    public object? _UserData;

    public PetInfoCallBackData(UserAchievementInfoForAllPetsReady? inCallback, object? inUserData)
    {
        _AllPetsAchievementsCallback = inCallback;
        _UserData = inUserData;
    }

    public PetInfoCallBackData(Guid? inEntityID, UserAchievementInfoForPetReady? inCallback, object? inUserData)
    {
        _EntityID = inEntityID;
        _AchievementCallback = inCallback;
        _UserData = inUserData;
    }

    public PetInfoCallBackData(Guid? inEntityID, UserRankForPetReady? inCallback, object? inUserData)
    {
        _EntityID = inEntityID;
        _RankCallback = inCallback;
        _UserData = inUserData;
    }
}
