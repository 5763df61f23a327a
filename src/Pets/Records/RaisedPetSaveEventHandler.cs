namespace DEZidaz.Pet;

/// <summary>Callback for saving a pet.</summary>
public delegate void RaisedPetSaveEventHandler(SetRaisedPetResponse? response);
