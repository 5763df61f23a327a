namespace DEZidaz.Pet;

/// <summary>Hears what the server said to a save.</summary>
public delegate void RaisedPetSaveEventHandler(SetRaisedPetResponse? response);
