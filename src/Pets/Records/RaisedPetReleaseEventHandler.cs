namespace DEZidaz.Pet;

/// <summary>Callback for releasing a pet.</summary>
public delegate void RaisedPetReleaseEventHandler(bool success);
