namespace DEZidaz.Pet;

/// <summary>Hears whether a pet was set free.</summary>
public delegate void RaisedPetReleaseEventHandler(bool success);
