namespace DEZidaz.Pet;

/// <summary>Callback for selecting the current pet.</summary>
public delegate void RaisedPetSelectEventHandler(bool success);
