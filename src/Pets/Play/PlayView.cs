namespace DEZidaz.Pet.Activity;

/// <summary>The camera goes along with the pet, and steps back while a toy runs round it.</summary>
public class PlayView : Component
{
    /// <summary>Share of the picture's height that the pet fills, and that it fills while a toy runs round it.</summary>
    private const float Share = .44f;
    private const float ShareInGame = .36f;

    /// <summary>Where the pet stands in the picture: beside the tray and above what the child holds.</summary>
    private static readonly Vector2 mPlace = new(.56f, .24f);

    /// <summary>Share of the way to the pet that the camera makes in a second, at the beginning of its way.</summary>
    private const float Haste = 3;

    /// <summary>Metres.</summary>
    private const float Tolerance = .004f;

    public UiPetPlaySelect _Tray;

    private Vector3? mPosition;

    protected override void OnDisable() => mPosition = null;

    protected override void LateUpdate()
    {
        if (!_Tray.pIsReady || _Tray.pPet is not { } pet)
            return;
        var goal = FindPlace(pet);
        var place = Vector3.Lerp(mPosition ?? goal, goal, Math.Min(Haste * Clock.Delta, 1));
        // A camera that stands still spares the machine half of its work.
        mPosition = Vector3.Distance(place, goal) < Tolerance ? goal : place;
        Transform.Position = mPosition.Value;
    }

    private Vector3 FindPlace(RaisedPet pet)
    {
        var isInGame = _Tray.pGivenObject is { } toy && toy.Get<LivelyToy>() != null;
        return PetFrame.FindPlace(_Tray._Camera, pet, isInGame ? ShareInGame : Share, mPlace);
    }
}
